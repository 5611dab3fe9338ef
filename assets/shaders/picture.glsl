// A picture in the world.

#ifdef FRAGMENT

vec4 Paint() {
    return texture(_MainTex, texturePoint.xy) * vec4(_Color.rgb, 1) * _Color.a;
}

#endif
