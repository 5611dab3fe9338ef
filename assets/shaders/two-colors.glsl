// A grey picture in two colours: what is white takes on the one, what is black the other.

#ifdef FRAGMENT

vec4 Paint() {
    vec4 drawn = texture(_MainTex, texturePoint.xy);
    float light = dot(drawn.rgb, vec3(0.299, 0.587, 0.114)) / max(drawn.a, 0.004);
    vec4 color = mix(_SColor, _FColor, light) * _Color;
    return vec4(color.rgb, 1) * color.a * drawn.a;
}

#endif
