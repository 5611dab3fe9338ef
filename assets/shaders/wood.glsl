// The rim of the table in front of a player: a wide board with a line of light along its upper edge, and its
// shadow on the cloth.

#ifdef FRAGMENT

const float upperEdge = 1.0; // of the board in its mesh
const float lineWidth = 0.045;
const float shadowWidth = 0.4;

// Faint dark lines that run along the board and never quite straight.
float Grain(vec2 at) {
    float wave = sin(at.x * 0.9) * 0.5 + sin(at.x * 0.37 + 2.0) + sin(at.x * 2.3 + at.y * 3.0) * 0.15;
    float line = abs(fract(at.y * 3.3 + wave * 0.18) - 0.5);
    return 1.0 - 0.16 * smoothstep(0.44, 0.5, line) - 0.05 * sin(at.y * 31.0 + wave * 3.0);
}

vec4 Paint() {
    float below = upperEdge - point.z;
    if (below < 0.0) return vec4(0, 0, 0, 0.45 * pow(max(1.0 + below / shadowWidth, 0.0), 2.0));
    vec3 color = mix(_Color.rgb, _LowColor.rgb, min(below * 0.6, 1.0)) * Grain(vec2(point.x, below));
    return vec4(mix(color, _PinColor.rgb, Inside(below - lineWidth, pixel * length(ray))), 1);
}

#endif
