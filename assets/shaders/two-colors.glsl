// One colour turns into another from top to bottom.

#ifdef FRAGMENT

vec4 Paint() {
    vec4 color = mix(_LowColor, _Color, texturePoint.y);
    return vec4(color.rgb, 1) * color.a;
}

#endif
