// The soft shadow that a tile casts, even on all sides.

#ifdef FRAGMENT

const float softness = 0.14;

vec4 Paint() {
    float away = ToRectangle(point.xz, vec2(1, 0.5), 0.13);
    float dark = 1.0 - smoothstep(-softness, softness, away);
    return vec4(_Color.rgb, 1) * _Color.a * dark * ShownOnRack();
}

#endif
