/**
 * Graph examples from waves to hearts: title, description, the mathematics behind it, what to look for.
 * The numbers in these texts come from each example's functions and window.
 */
export const graphExamplesCurves = {
  "graphEx.trig-basic.t": "Sine and cosine",
  "graphEx.trig-basic.d": "y = sin(x) and y = cos(x) are the same wave in different places.",
  "graphEx.trig-basic.why":
    "For a point going around a circle of radius 1, sine is the height and cosine tells how far right it is. Cosine is a quarter turn ahead, so its wave lies π/2 to the left of the sine wave.",
  "graphEx.trig-basic.look":
    "At x = 0 sine is 0 and cosine is 1. To the right they first cross at π/4, about 0.785.",
  "graphEx.trig-amp.t": "Amplitude",
  "graphEx.trig-amp.d": "y = sin(x), y = 2sin(x) and y = 0.5sin(x) differ only in height.",
  "graphEx.trig-amp.why":
    "Sine swings between -1 and 1. The number in front multiplies every height, so 2sin(x) swings between -2 and 2. How far a wave gets from its middle line is called the amplitude.",
  "graphEx.trig-amp.look": "The waves cross the x-axis at the same places, because 2 times 0 is still 0.",
  "graphEx.trig-period.t": "Period",
  "graphEx.trig-period.d": "y = sin(x), y = sin(2x) and y = sin(x/2) repeat at different speeds.",
  "graphEx.trig-period.why":
    "Sine starts over when the value inside has grown by 2π. With 2x inside this takes half as long, so the period is π. With x/2 it takes twice as long, so the period is 4π.",
  "graphEx.trig-period.look": "Count the full waves in the window: 2, 4 and 1.",
  "graphEx.trig-phase.t": "Phase shift",
  "graphEx.trig-phase.d": "y = sin(x - π/3) is the sine wave moved to the right.",
  "graphEx.trig-phase.why":
    "The wave starts where the value inside is 0. For x - π/3 this happens at x = π/3, so the whole wave moves π/3 to the right. With a plus sign it would move to the left.",
  "graphEx.trig-phase.look":
    "The second wave starts at about x = 1.05. Its height and its period are still the same.",
  "graphEx.trig-tan.t": "Tangent",
  "graphEx.trig-tan.d": "y = tan(x) breaks wherever cosine is 0.",
  "graphEx.trig-tan.why":
    "Tangent is sine divided by cosine. At π/2 cosine is 0, and you can't divide by 0, so the curve runs off the screen. The pattern repeats every π.",
  "graphEx.trig-tan.look":
    "There are breaks near x = 1.57 and x = 4.71. Between two breaks the curve always rises.",
  "graphEx.trig-damped.t": "A fading wave",
  "graphEx.trig-damped.d": "y = e^(-x/5)sin(3x) swings between two shrinking curves.",
  "graphEx.trig-damped.why":
    "Sine stays between -1 and 1, so e^(-x/5) sin(3x) stays between e^(-x/5) and -e^(-x/5). As these two curves shrink toward 0, they squeeze the wave. A plucked string fades like this.",
  "graphEx.trig-damped.look": "The wave touches the outer curves again and again but never crosses them.",
  "graphEx.trig-sum.t": "Adding waves",
  "graphEx.trig-sum.d": "sin(x), then sin(3x)/3 and sin(5x)/5 added to it.",
  "graphEx.trig-sum.why":
    "The smaller, faster waves flatten the top of the big one. With more and more of them the sum turns into a wave with square corners. A sum of waves like this is called a Fourier series.",
  "graphEx.trig-sum.look":
    "With each added wave the top gets flatter and the sides get steeper. The flat part settles near 0.785.",
  "graphEx.trig-deg.t": "Sine and cosine in degrees",
  "graphEx.trig-deg.d": "The same two waves: now one full wave is 360 wide.",
  "graphEx.trig-deg.why":
    "A full turn is 360 degrees or 2π radians. In degrees the waves need 360 steps instead of about 6.28 to repeat, so the window has to be much wider.",
  "graphEx.trig-deg.look":
    "Sine is highest at x = 90, where cosine is 0. If you see a tangle of lines, check the angle mode.",
  "graphEx.trig-id.t": "Always 1",
  "graphEx.trig-id.d": "sin(x)^2 and cos(x)^2 add up to a flat line.",
  "graphEx.trig-id.why":
    "In a circle of radius 1, sine and cosine are the short sides of a right triangle and the radius is its long side. By the Pythagorean theorem their squares add up to 1.",
  "graphEx.trig-id.look": "Where one wave is high, the other is low. At every x the two heights add up to 1.",

  "graphEx.itrig-arc.t": "Arcsine and arccosine",
  "graphEx.itrig-arc.d": "y = sin⁻¹(x) and y = cos⁻¹(x) turn a value back into an angle.",
  "graphEx.itrig-arc.why":
    "Arcsine asks: which angle has the sine x? Sine never leaves the range from -1 to 1, so the curves exist only there. Many angles would fit, so each curve keeps to one range of angles.",
  "graphEx.itrig-arc.look": "Arcsine goes up from -1.57 to 1.57, arccosine goes down from 3.14 to 0.",
  "graphEx.itrig-atan.t": "Arctangent",
  "graphEx.itrig-atan.d": "y = tan⁻¹(x) stays between -π/2 and π/2.",
  "graphEx.itrig-atan.why":
    "Arctangent turns a slope into an angle: the slope 1 belongs to the angle π/4, about 0.785. However steep a line is, its angle stays below a right angle, which is π/2.",
  "graphEx.itrig-atan.look": "The curve comes closer and closer to the flat lines near 1.57 and -1.57.",
  "graphEx.itrig-mirror.t": "Sine and its mirror image",
  "graphEx.itrig-mirror.d": "y = sin(x), y = sin⁻¹(x) and the line y = x between them.",
  "graphEx.itrig-mirror.why":
    "Arcsine swaps the x and y of every point, and that mirrors the curve in the line y = x. Only the part of sine from -π/2 to π/2 is used, so that each x gets just one angle.",
  "graphEx.itrig-mirror.look":
    "(1.57, 1) on the sine wave becomes (1, 1.57). At (0, 0) both curves touch the line.",

  "graphEx.calc-deriv.t": "A curve and its slope",
  "graphEx.calc-deriv.d": "y = x^3 - 3x together with its derivative.",
  "graphEx.calc-deriv.why":
    "The derivative gives the slope of the curve at every x. Here it is 3x² - 3. It is positive where the curve rises, negative where it falls and 0 where it turns.",
  "graphEx.calc-deriv.look":
    "The second curve crosses the x-axis at x = -1 and x = 1, where the first has its hill and its valley.",
  "graphEx.calc-sinderiv.t": "The slope of sine",
  "graphEx.calc-sinderiv.d": "The derivative of sin(x) is cos(x).",
  "graphEx.calc-sinderiv.why":
    "At x = 0 sine is as steep as it gets, with the slope 1. At its highest and lowest points the slope is 0. Draw the slope for every x and you get the cosine wave.",
  "graphEx.calc-sinderiv.look": "Where sine is highest or lowest, the second curve crosses the x-axis.",
  "graphEx.calc-tangent.t": "Tangent line",
  "graphEx.calc-tangent.d": "y = x^3 and its tangent y = 3x - 2 at (1, 1).",
  "graphEx.calc-tangent.why":
    "A tangent touches the curve and has the same slope there. The derivative of x³ is 3x², which is 3 at x = 1. The line with the slope 3 through (1, 1) is y = 3x - 2.",
  "graphEx.calc-tangent.look":
    "Zoom in on (1, 1) until the curve looks straight. Farther away the two meet again, at (-2, -8).",
  "graphEx.calc-area.t": "Area under a curve",
  "graphEx.calc-area.d": "y = 1 - cos(x) adds up the area under y = sin(x).",
  "graphEx.calc-area.why":
    "The second curve tells how much area there is under sine from 0 to x. Its slope at each x is the height of sine there: the higher the sine wave, the faster the area grows.",
  "graphEx.calc-area.look":
    "At x = 3.14 the first arch is complete, and its area is exactly 2. Then sine is negative and the total shrinks.",
  "graphEx.calc-riemann.t": "Area from rectangles",
  "graphEx.calc-riemann.d": "y = x^2 and the heights 1, 4 and 9 for a Riemann sum.",
  "graphEx.calc-riemann.why":
    "Rectangles of width 1 estimate the area under the curve from 0 to 3. With the heights 0, 1 and 4 the sum is 5, with 1, 4 and 9 it is 14. The true area is 9. Narrower rectangles come closer.",
  "graphEx.calc-riemann.look":
    "The flat lines meet the curve at x = 1, 2 and 3. Imagine the rectangles below them.",
  "graphEx.calc-limit.t": "A limit",
  "graphEx.calc-limit.d": "y = sin(x)/x comes close to 1 near x = 0.",
  "graphEx.calc-limit.why":
    "At x = 0 this is 0/0, which has no value. But sin(0.1)/0.1 is about 0.998, and for smaller x the result is even closer to 1. That is why the limit is 1.",
  "graphEx.calc-limit.look":
    "The curve seems to pass through (0, 1), but this one point is missing. Trace to x = 0 to check.",
  "graphEx.calc-extrema.t": "Highest and lowest points",
  "graphEx.calc-extrema.d": "y = x^3/3 - x turns where its derivative x^2 - 1 is zero.",
  "graphEx.calc-extrema.why":
    "On top of a hill and at the bottom of a valley a curve is level for a moment, so its slope is 0. Solving x² - 1 = 0 gives x = -1 and x = 1.",
  "graphEx.calc-extrema.look":
    "The hill is at (-1, 0.67) and the valley at (1, -0.67). The parabola is 0 at the same two places.",

  "graphEx.stat-normal.t": "Normal curve",
  "graphEx.stat-normal.d": "The bell curve with the mean 0 and the standard deviation 1.",
  "graphEx.stat-normal.why":
    "Many measurements, such as people's heights, lie close to the average, and fewer and fewer lie far away. The whole area under the curve is 1, so any part of it is a probability.",
  "graphEx.stat-normal.look":
    "The curve is highest at x = 0, at about 0.399. About 68% of the area lies between -1 and 1.",
  "graphEx.stat-sd.t": "Narrow and wide",
  "graphEx.stat-sd.d": "Normal curves with the standard deviations 0.5, 1 and 2.",
  "graphEx.stat-sd.why":
    "The standard deviation tells how far the values spread around the mean. The area under each curve is always 1, so a wider curve has to be lower.",
  "graphEx.stat-sd.look":
    "Each time the standard deviation doubles, the top is half as high: about 0.8, 0.4 and 0.2.",
  "graphEx.stat-shift.t": "Different means",
  "graphEx.stat-shift.d": "Normal curves with the means -2, 0 and 2.",
  "graphEx.stat-shift.why":
    "The mean is the center of the curve. Changing it slides the curve along the x-axis. The standard deviation is still 1, so the curve keeps its width and its height.",
  "graphEx.stat-shift.look":
    "Each curve is highest right above its mean. Neighbors cross halfway, at x = -1 and x = 1.",
  "graphEx.stat-t.t": "t distribution",
  "graphEx.stat-t.d": "The normal curve beside t curves with 2 and 10 degrees of freedom.",
  "graphEx.stat-t.why":
    "With little data you can only estimate the standard deviation, so values far from the mean are more likely. The t curve has thicker tails to allow for that. With more data it looks like the normal curve.",
  "graphEx.stat-t.look":
    "At x = 0 the heights are about 0.399, 0.354 and 0.389. In the tails the t curves are the higher ones.",

  "graphEx.con-circle.t": "Circle",
  "graphEx.con-circle.d": "x^2 + y^2 = 16, drawn as two halves.",
  "graphEx.con-circle.why":
    "Every point of the circle is 4 away from (0, 0). By the Pythagorean theorem that means x² + y² = 16. Solving for y gives two answers: √(16 - x²) for the top half and -√(16 - x²) for the bottom half.",
  "graphEx.con-circle.look":
    "The circle crosses both axes at 4 and -4, because its radius is the square root of 16.",
  "graphEx.con-ellipse.t": "Ellipse",
  "graphEx.con-ellipse.d": "x^2/25 + y^2/9 = 1.",
  "graphEx.con-ellipse.why":
    "An ellipse is a stretched circle. Below x² stands 25, and its square root 5 tells how far the ellipse reaches to the left and right. Below y² stands 9, so it reaches 3 up and down.",
  "graphEx.con-ellipse.look": "The ellipse crosses the axes at (5, 0), (-5, 0), (0, 3) and (0, -3).",
  "graphEx.con-hyper.t": "Hyperbola",
  "graphEx.con-hyper.d": "x^2 - y^2 = 4 with its two asymptotes.",
  "graphEx.con-hyper.why":
    "Solving for y gives √(x² - 4) and its opposite, so x² must be at least 4 and there is no curve between -2 and 2. When x is large the 4 hardly matters, and y is almost x or -x.",
  "graphEx.con-hyper.look":
    "The branches begin at (2, 0) and (-2, 0) and come closer and closer to the crossing lines.",
  "graphEx.con-parab.t": "Sideways parabola",
  "graphEx.con-parab.d": "x = y^2, drawn as two halves.",
  "graphEx.con-parab.why":
    "Here y is squared instead of x, so the parabola lies on its side. Every positive x belongs to two values of y, so this isn't one function. That is why we draw √x and -√x together.",
  "graphEx.con-parab.look": "The vertex is (0, 0). At x = 4 the curve has the two heights 2 and -2.",
  "graphEx.con-conc.t": "Circles with one center",
  "graphEx.con-conc.d": "x^2 + y^2 = 9 inside x^2 + y^2 = 25.",
  "graphEx.con-conc.why":
    "In x² + y² = r² the number on the right is the square of the radius, so these radii are 3 and 5. Circles that share a center are called concentric.",
  "graphEx.con-conc.look": "The gap between the circles is 2 all the way around, so they never touch.",

  "graphEx.par-circle.t": "Circle",
  "graphEx.par-circle.d": "x = 4cos(T), y = 4sin(T).",
  "graphEx.par-circle.why":
    "Both x and y depend on a third number, T. While T grows from 0 to 2π, cosine moves the point left and right and sine moves it up and down. Together they carry it once around the circle.",
  "graphEx.par-circle.look":
    "The point starts at (4, 0) and moves upward. Trace to watch T, x and y change together.",
  "graphEx.par-ellipse.t": "Ellipse",
  "graphEx.par-ellipse.d": "x = 6cos(T), y = 3sin(T).",
  "graphEx.par-ellipse.why":
    "The numbers in front tell how far the point reaches: 6 to the left and right, but only 3 up and down. If both numbers were the same, the curve would be a circle.",
  "graphEx.par-ellipse.look": "The ellipse is 12 wide and 6 high. The point starts at (6, 0).",
  "graphEx.par-lissajous.t": "Lissajous figure",
  "graphEx.par-lissajous.d": "x = 4sin(3T) and y = 4sin(2T) weave a pattern.",
  "graphEx.par-lissajous.why":
    "The point swings left and right 3 times while it swings up and down 2 times. Then it is back where it started, so the pattern closes and repeats.",
  "graphEx.par-lissajous.look":
    "The curve touches the right edge of its square in three places and the top edge in two.",
  "graphEx.par-cycloid.t": "Cycloid",
  "graphEx.par-cycloid.d": "The path of a point on the rim of a rolling wheel.",
  "graphEx.par-cycloid.why":
    "A wheel of radius 1 rolls along the x-axis. Its center moves forward by T while the point turns around the center. Added together, that makes x = T - sin(T) and y = 1 - cos(T).",
  "graphEx.par-cycloid.look":
    "Each arch is 2 high and 2π wide, about 6.28. The point touches the ground between the arches.",
  "graphEx.par-proj.t": "Thrown ball",
  "graphEx.par-proj.d": "A ball thrown at 20 m/s and 45°, pulled down at 9.8 m/s².",
  "graphEx.par-proj.why":
    "To the side the ball keeps its speed, so x grows evenly. Upward it starts just as fast, but gravity slows it down and pulls it back. Together that makes a parabola.",
  "graphEx.par-proj.look":
    "The ball is highest after 1.44 s, at about 10.2 m. It lands after 2.89 s, about 40.8 m away.",
  "graphEx.par-spiral.t": "Spiral",
  "graphEx.par-spiral.d": "x = 0.3T cos(T) and y = 0.3T sin(T) make a growing circle.",
  "graphEx.par-spiral.why":
    "Cosine and sine carry the point around in a circle. The factor 0.3T is its distance from the center, and it grows with T, so the point never comes back to the same place.",
  "graphEx.par-spiral.look":
    "Count the turns: there are 3. Each one ends about 1.9 farther out than it began.",

  "graphEx.pol-rose4.t": "Rose with four petals",
  "graphEx.pol-rose4.d": "r = 4sin(2θ).",
  "graphEx.pol-rose4.why":
    "In a polar graph θ is a direction and r is the distance from the center. Here r grows from 0 to 4 and shrinks back, which draws a petal. With an even number before θ you get twice as many petals.",
  "graphEx.pol-rose4.look":
    "Each petal is 4 long. Where r is negative, the point appears on the opposite side.",
  "graphEx.pol-rose3.t": "Rose with three petals",
  "graphEx.pol-rose3.d": "r = 4sin(3θ).",
  "graphEx.pol-rose3.why":
    "With an odd number before θ you get exactly that many petals. After half a turn the rose is complete. In the second half r draws the same petals once more.",
  "graphEx.pol-rose3.look": "The petals are evenly spaced, 120° apart. One of them points straight down.",
  "graphEx.pol-cardioid.t": "Cardioid",
  "graphEx.pol-cardioid.d": "r = 2 + 2cos(θ) looks like a heart lying on its side.",
  "graphEx.pol-cardioid.why":
    "To the right cosine is 1, so r is 4. To the left cosine is -1, so r shrinks to 0. There the curve runs into the center and makes a dent.",
  "graphEx.pol-cardioid.look":
    "The curve starts at (4, 0). Straight above and below the center it is 2 away.",
  "graphEx.pol-limacon.t": "Limaçon",
  "graphEx.pol-limacon.d": "r = 1 + 3cos(θ).",
  "graphEx.pol-limacon.why":
    "Where cosine is less than -1/3, r is negative and the point appears on the opposite side of the center. This part of the curve makes the small loop inside the big one.",
  "graphEx.pol-limacon.look": "The big loop reaches out to x = 4, the small loop to x = 2.",
  "graphEx.pol-spiral.t": "Spiral",
  "graphEx.pol-spiral.d": "r = 0.5θ moves outward as it turns.",
  "graphEx.pol-spiral.why":
    "The distance from the center grows with the angle. In one full turn θ grows by 2π, so r grows by π. That makes the gap between the turns the same everywhere.",
  "graphEx.pol-spiral.look":
    "To the right of the center the spiral crosses the x-axis near 3.14 and ends near 6.28.",
  "graphEx.pol-lemn.t": "Lemniscate",
  "graphEx.pol-lemn.d": "r = √(9cos(2θ)) draws a figure eight.",
  "graphEx.pol-lemn.why":
    "A square root needs a number that isn't negative, and cos(2θ) is negative in every direction more than 45° away from the x-axis. So there is one loop on the right, one on the left and nothing above or below.",
  "graphEx.pol-lemn.look": "The loops reach out to 3 and -3, because √9 is 3. They meet at (0, 0).",
  "graphEx.pol-circle.t": "Circles through the center",
  "graphEx.pol-circle.d": "r = 4cos(θ) and r = 4sin(θ) are two circles.",
  "graphEx.pol-circle.why":
    "Multiplying r = 4cos(θ) by r gives r² = 4r cos(θ), and in x and y that is x² + y² = 4x. This is a circle with the radius 2 around (2, 0), so it passes through the origin.",
  "graphEx.pol-circle.look": "The circle around (0, 2) belongs to sine. The two meet at (0, 0) and (2, 2).",

  "graphEx.fun-heart.t": "Heart",
  "graphEx.fun-heart.d": "Start with |x|^(2/3), then add and subtract 0.9√(3.3 - x^2).",
  "graphEx.fun-heart.why":
    "√(3.3 - x²) alone makes half a circle, and 0.9 flattens it a little. Adding |x| to the power 2/3 lifts both sides but not the middle, so the top gets a dent and the bottom gets a tip.",
  "graphEx.fun-heart.look": "The two halves meet near x = 1.82 and x = -1.82, where the square root is 0.",
  "graphEx.fun-heartpar.t": "A heart in one stroke",
  "graphEx.fun-heartpar.d": "One moving point draws the whole heart.",
  "graphEx.fun-heartpar.why":
    "The cube of sine makes the sides wide and the tip narrow. For the height a big cosine wave does most of the work, and three smaller and faster waves shape the dent and the tip.",
  "graphEx.fun-heartpar.look":
    "The point starts in the dent, goes down on the right and comes back up on the left.",
  "graphEx.fun-butterfly.t": "Butterfly",
  "graphEx.fun-butterfly.d": "r = e^(sin(θ)) - 2cos(4θ) spreads its wings.",
  "graphEx.fun-butterfly.why":
    "The cosine part swings 4 times in each turn and draws the wings. The part with e is larger above the center than below it, so the upper wings are bigger.",
  "graphEx.fun-butterfly.look":
    "The left side mirrors the right side. The upper wings reach about 4 from the center, the lower wings about 2.5.",
  "graphEx.fun-flower.t": "Flower",
  "graphEx.fun-flower.d": "r = 3 + 1.5cos(8θ) has eight petals.",
  "graphEx.fun-flower.why":
    "A circle has the same r everywhere. Here a wave is added to it, so r swings between 1.5 and 4.5. With 8θ inside, it swings 8 times in one full turn.",
  "graphEx.fun-flower.look":
    "Count the petals: there is one for each swing. The first one points to the right.",
  "graphEx.fun-star.t": "Five-pointed star",
  "graphEx.fun-star.d": "The path of a point on a wheel that rolls inside a bigger circle.",
  "graphEx.fun-star.why":
    "A wheel of radius 3 rolls inside a circle of radius 5. Each time the point touches the circle it makes a tip. After three trips around there are five tips. Such a path is called a hypocycloid.",
  "graphEx.fun-star.look": "All five tips are 5 away from the center. Between them the path crosses itself.",
} as const;
