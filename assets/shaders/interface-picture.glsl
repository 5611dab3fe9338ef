// A letter, or a picture with straight sides.

#ifdef FRAGMENT

vec4 Paint() {
    return top * texture(sheet, texel.xy);
}

#endif
