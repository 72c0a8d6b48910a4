/** Signing in and keeping several devices the same. */
export const sync = {
  "sync.title": "Sync",
  "sync.hint":
    "Optional. Sign in to keep your calculators, history and settings the same on all your devices. Everything works without it.",
  "sync.signIn": "Sign in to sync",
  "sync.apple": "Continue with Apple",
  "sync.google": "Continue with Google",
  "sync.signedIn": "Syncing as {name}",
  "sync.signedInAnon": "Sync is on",
  "sync.signOut": "Sign out",
  "sync.syncNow": "Sync now",
  "sync.lastSync": "Last synced {time}",
  "sync.ageQ": "Are you 13 or older?",
  "sync.ageYes": "Yes",
  "sync.ageNo": "No",
  "sync.under13":
    "Sync needs an account, so it isn't available for people under 13. Everything else in Varnolt works the same, and your work stays saved on this device.",
  "sync.error": "Couldn't sign in. Please try again.",
  "sync.notEnabled": "Sign-in isn't set up yet.",
  "sync.cancel": "Cancel",
  "sync.privacy": "Privacy policy",
  "sync.ownerQ": "The calculators on this device belong to {name}. Add them to your account?",
  "sync.ownerQAnon": "The calculators on this device belong to another account. Add them to yours?",
  "sync.ownerHint": "If not, they wait here until their owner signs in again.",
  "sync.ownerYes": "Add",
  "sync.ownerNo": "Don't add",
} as const;
