// A picture with round corners, such as a portrait.

#ifdef FRAGMENT

vec4 Paint() {
    return top * texture(sheet, texel.xy) * Coverage(DistanceTo(place.xy, size.xy), PixelLength());
}

#endif
