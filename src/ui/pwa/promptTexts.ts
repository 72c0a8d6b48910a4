/**
 * Finds the words of the update prompt for a language code in a table of its own, without waiting.
 * A code that has no row gets English.
 */
export interface UpdatePromptTexts {
  readonly message: string;
  readonly reload: string;
  readonly close: string;
}

/**
 * The order counts: all three are strings, so the compiler wouldn't notice two that are swapped.
 */
type Row = readonly [message: string, reload: string, close: string];

const english: Row = ["New version available", "Reload", "Dismiss"];

/** They stand here so that the prompt never waits for a language table. */
const rows: Readonly<Record<string, Row>> = {
  en: english,
  es: ["Nueva versión disponible", "Recargar", "Cerrar"],
  fr: ["Nouvelle version disponible", "Recharger", "Fermer"],
  de: ["Neue Version verfügbar", "Neu laden", "Schließen"],
  pt: ["Nova versão disponível", "Recarregar", "Fechar"],
  it: ["Nuova versione disponibile", "Ricarica", "Chiudi"],
  zh: ["有新版本可用", "重新加载", "关闭"],
  "zh-Hant": ["有新版本可用", "重新載入", "關閉"],
  ja: ["新しいバージョンがあります", "再読み込み", "閉じる"],
  ko: ["새 버전이 있습니다", "새로고침", "닫기"],
  hi: ["नया संस्करण उपलब्ध है", "फिर से लोड करें", "बंद करें"],
  id: ["Versi baru tersedia", "Muat ulang", "Tutup"],
  vi: ["Đã có phiên bản mới", "Tải lại", "Đóng"],
  tr: ["Yeni sürüm mevcut", "Yeniden yükle", "Kapat"],
  ar: ["يتوفر إصدار جديد", "إعادة التحميل", "إغلاق"],
};

export function updatePromptTexts(code: string): UpdatePromptTexts {
  // Codes match only as a whole, so "de-AT" gets English and not German. Object.hasOwn keeps out
  // what objects inherit: "constructor" would otherwise find a function here.
  const [message, reload, close] = (Object.hasOwn(rows, code) && rows[code]) || english;
  return { message, reload, close };
}
