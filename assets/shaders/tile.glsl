// A domino tile. Its mesh is only a box: here the pixels find the body with its round edges inside it, which is
// sharp at any size and cheap for the game. Light comes from the top of the screen.

#ifdef FRAGMENT

const vec3 halfSize = vec3(1, 0.15, 0.5);
const float corner = 0.13;
const float bevel = 0.035;

// The face picture: 4 x 4 cells, the first row on top, with the pips that a half of the tile shows. A pip is
// a bit: 1, 2, 4 lie along the half's lower long side, 8, 16, 32 in the middle, 64, 128, 256 above.
const int one = 16, two = 257, three = 273, four = 325, five = 341, six = 455;
const int cells[16] = int[](one, two, three, 0, one, two, three, 0, four, five, six, 0, four, five, six, 0);
// How many pips each cell has, and their colours on tiles that have one for each number: dark ones for a light
// face (_Size is 1), and light ones for a dark face (2). With 3 the back has stripes.
const int counts[16] = int[](1, 2, 3, 0, 1, 2, 3, 0, 4, 5, 6, 0, 4, 5, 6, 0);
const vec3 byNumber[14] =
    vec3[](vec3(0.18, 0.11, 0.07), vec3(0.54, 0.11, 0.08), vec3(0.05, 0.29, 0.41), vec3(0.11, 0.32, 0.19),
           vec3(0.39, 0.16, 0.40), vec3(0.42, 0.21, 0.03), vec3(0.18, 0.11, 0.07), vec3(1.00, 0.95, 0.86),
           vec3(1.00, 0.65, 0.58), vec3(0.57, 0.83, 0.94), vec3(0.66, 0.88, 0.63), vec3(0.89, 0.72, 0.95),
           vec3(1.00, 0.80, 0.49), vec3(1.00, 0.95, 0.86));
// The shades of the body, as parts of the colour of its face's lower end.
const vec3 upperEnd = vec3(1.059, 1.096, 1.176);
const vec3 upperRim = vec3(1.059, 1.115, 1.25);
const vec3 lowerRim = vec3(0.876, 0.834, 0.745);
const vec3 sideAbove = vec3(0.913, 0.877, 0.829);
const vec3 sideBelow = vec3(0.639, 0.559, 0.431);

const float pipStep = 0.265;
const float pipRadius = 0.096;

float ToBody(vec3 from) {
    vec2 beyond = vec2(ToRectangle(from.xz, halfSize.xz, corner), abs(from.y) - halfSize.y) + bevel;
    return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - bevel;
}

vec3 NormalAt(vec3 at) {
    const vec2 e = vec2(1, -1) * 0.002;
    return normalize(e.xyy * ToBody(at + e.xyy) + e.yyx * ToBody(at + e.yyx) + e.yxy * ToBody(at + e.yxy) +
                     e.xxx * ToBody(at + e.xxx));
}

// What is cut into the face has light on its lower rim.
vec3 Cut(vec3 color, vec3 inner, float distance, float distanceOfRim, float size) {
    color = mix(color, vec3(1), Inside(distanceOfRim, size));
    return mix(color, inner, Inside(distance, size));
}

vec3 Pips(vec3 color, vec2 at, vec2 up, float size) {
    ivec2 cell = ivec2(texturePoint.xy * 4.0);
    int pips = cells[(3 - cell.y) * 4 + cell.x];
    int number = counts[(3 - cell.y) * 4 + cell.x];
    vec3 mark = _Size == 1.0 ? byNumber[number] : _Size == 2.0 ? byNumber[number + 7] : _MarkColor.rgb;
    vec2 fromMiddle = at - vec2(at.x < 0.0 ? -0.5 : 0.5, 0);
    vec2 nearest = clamp(round(fromMiddle / pipStep), -1.0, 1.0);
    int pip = int(nearest.x) + 1 + 3 * (int(nearest.y) + 1);
    if ((pips >> pip & 1) == 0) return color;

    vec2 fromPip = fromMiddle - nearest * pipStep;
    float deep = length(fromPip + up * 0.023) / 0.115;
    float darkest = mark.g > 0.5 ? 0.85 : 0.45;
    vec3 inner = mix(mark, mark * darkest, clamp(deep, 0.0, 1.0));
    return Cut(color, inner, length(fromPip) - pipRadius, length(fromPip + up * 0.014) - pipRadius - 0.002, size);
}

vec3 MiddleLine(vec3 color, vec2 at, vec2 up, float size) {
    const vec2 line = vec2(0.016, 0.36);
    color = Cut(color, vec3(0.74, 0.65, 0.49), ToRectangle(at, line, 0.016),
                ToRectangle(at + up * 0.016, line, 0.016), size);
    color = mix(color, _PinColor.rgb * 0.65, 0.55 * Inside(length(at + up * 0.014) - 0.062, size));
    vec3 pin = _PinColor.rgb * mix(0.83, 1.1, clamp(0.5 + dot(at, up) / 0.11, 0.0, 1.0));
    return mix(color, pin, Inside(length(at) - 0.056, size));
}

vec3 Lozenge(vec3 color, vec2 at, float size) {
    if (_Size == 3.0) {
        float stripe = abs(fract((at.x + at.y) * 2.2) - 0.5) - 0.25;
        color = mix(color, _PinColor.rgb, 0.35 * Inside(stripe / 3.1, size));
    }
    vec2 from = abs(at) / vec2(0.46, 0.23);
    float outer = (from.x + from.y - 1.0) * 0.206;
    color = mix(color, _PinColor.rgb, Inside(abs(outer + 0.025) - 0.025, size));
    return mix(color, _PinColor.rgb, Inside(outer + 0.13, size));
}

vec3 ColorAt(vec3 at, vec3 normal, vec3 along, float size) {
    float seenSide = ray.y > 0.0 ? -1.0 : 1.0; // 1: the face, -1: the back
    vec2 up = normalize(toLight.xz);
    float lit = dot(normal.xz, up);
    vec3 flatColor = _LowColor.rgb * mix(vec3(1), upperEnd, 0.5 + 0.5 * dot(at.xz / halfSize.xz, up));
    if (at.y > 0.0) {
        flatColor = Pips(MiddleLine(flatColor, at.xz, up, size), at.xz, up, size);
    } else {
        flatColor = Lozenge(flatColor, at.xz, size);
    }
    vec3 rim = _LowColor.rgb * mix(lowerRim, upperRim, 0.5 + 0.5 * lit);
    float height = clamp(0.5 + 0.5 * seenSide * at.y / halfSize.y, 0.0, 1.0);
    vec3 side = _LowColor.rgb * mix(sideBelow, sideAbove, height) * (1.0 + 0.1 * lit);
    float steep = 1.0 - max(normal.y * seenSide, 0.0);
    float turnedToUs = smoothstep(0.0, 0.08, -dot(normal.xz, along.xz)); // or nothing of the side is seen
    return mix(mix(flatColor, rim, smoothstep(0.02, 0.25, steep)), side,
               smoothstep(0.45, 0.95, steep) * turnedToUs);
}

// Follows the view until it meets the body, and tells how near it came. The sides are so steep that the distance
// alone would lead there in many small steps: how far they are across, and the face below, are bounds too.
float Meet(inout vec3 at, vec3 along, float size) {
    vec2 speed = max(vec2(length(along.xz), abs(along.y)), 0.0001);
    float nearest = size;
    for (int i = 0; i < 10; ++i) {
        float step = ToBody(at);
        nearest = min(nearest, step);
        bool isPast = at.y * along.y > halfSize.y * abs(along.y) + size;
        if (nearest < 0.25 * size || isPast) break;
        vec2 bounds = vec2(ToRectangle(at.xz, halfSize.xz, corner), abs(at.y) - halfSize.y) / speed;
        at += along * max(step, max(bounds.x, bounds.y));
    }
    return nearest;
}

// How near a view that misses the body passes by one of its steep sides: at its upper or its lower end.
float PassBy(vec3 from, vec3 along, out vec3 at) {
    float side = along.y > 0.0 ? bevel - halfSize.y : halfSize.y - bevel;
    vec3 perHeight = along / (abs(along.y) > 0.001 ? along.y : 0.001);
    vec3 upper = from + perHeight * (side - from.y), lower = from - perHeight * (side + from.y);
    float toUpper = ToRectangle(upper.xz, halfSize.xz, corner);
    float toLower = ToRectangle(lower.xz, halfSize.xz, corner);
    at = toUpper < toLower ? upper : lower;
    return min(toUpper, toLower);
}

vec4 Paint() {
    vec3 along = normalize(ray);
    float size = pixel * length(ray);
    vec3 at = point;
    float missed = Meet(at, along, size);
    if (missed > 0.25 * size) {
        vec3 beside;
        float passed = PassBy(point, along, beside);
        if (passed < missed) at = beside;
        missed = min(missed, passed);
    }
    float seen = clamp(1.33 - 1.33 * missed / size, 0.0, 1.0) * _Color.a * ShownOnRack();
    if (seen == 0.0) return vec4(0);
    vec3 tint = pow(_Color.rgb, vec3(1.0 / 2.2)); // as light is dimmed, so that the pips stay readable
    tint *= mix(1.0, 0.84, smoothstep(0.25, 1.1, AwayFromLamp()));
    return vec4(ColorAt(at, NormalAt(at), along, size) * tint, 1) * seen;
}

#endif
