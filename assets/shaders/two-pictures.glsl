// One picture wipes the other away, from left to right: at a _FadeState of -0.2 only the first is seen, at 1.2
// only the second.

#ifdef FRAGMENT

const float softness = 0.2;

vec4 Paint() {
    float wiped = clamp((_FadeState - (point.x + 0.5)) / softness * 0.5 + 0.5, 0.0, 1.0);
    vec4 picture = mix(texture(_MainTex, texturePoint.xy), texture(_MainTex02, texturePoint.zw), wiped);
    return picture * vec4(_Color.rgb, 1) * _Color.a;
}

#endif
