// The café table from above: planks side by side under the lamp. For the interface: a pixel is a unit there.

#ifdef FRAGMENT

const float plank = 216.0;
const float gap = 5.0;
const float litEdge = 3.0;
const vec2 lampPlace = vec2(0, 110);
const float lampReach = 1250.0;

float Chance(float seed) {
    return fract(sin(seed * 127.1) * 43758.5453);
}

// Lines along the plank that run in slow waves, some fainter than others.
float Grain(vec2 at, float row) {
    float shift = Chance(row) * 900.0;
    float wave = 5.0 * sin((at.x + shift) * 0.0031) + 2.5 * sin((at.x - shift) * 0.0083 + row);
    float line = (at.y + wave) / 31.0 + Chance(row + 7.0);
    float strength = 0.05 + 0.17 * Chance(floor(line) + row * 13.0);
    float fromLine = abs(fract(line) - 0.5) * 31.0;
    float broad = 0.04 * sin((at.y + wave * 2.0) * 0.045 + row * 2.0);
    return 1.0 - strength * (1.0 - smoothstep(0.6, 2.2, fromLine)) + broad;
}

vec4 Paint() {
    vec2 at = point.xy / vec2(dFdx(point.x), dFdy(point.y));
    float down = 2.5 * plank - at.y;
    float row = floor(down / plank);
    float inPlank = down - row * plank;

    vec3 color = mix(_Color.rgb, _LowColor.rgb, inPlank / plank) * (0.93 + 0.14 * Chance(row + 3.0));
    color *= Grain(vec2(at.x, inPlank), row);
    color *= 1.0 + 0.22 * (1.0 - smoothstep(litEdge - 1.0, litEdge + 1.0, inPlank));
    color = mix(color, _MarkColor.rgb, smoothstep(plank - gap - 1.0, plank - gap + 1.0, inPlank));

    float away = distance(at, lampPlace) / lampReach;
    color *= mix(1.08, 0.34, smoothstep(0.0, 1.0, away));
    color += vec3(0.07, 0.045, 0.018) * (1.0 - smoothstep(0.0, 0.7, away));
    return vec4(color, 1);
}

#endif
