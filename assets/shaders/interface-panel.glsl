// A panel: its face with a border, the edge below it, and its shadow.

#ifdef FRAGMENT

vec4 Over(vec4 front, vec4 back) {
    return front + back * (1.0 - front.a);
}

// Whether a point comes before the hand of a clock, which began at the top.
float BeforeHand(vec2 point, float pixel) {
    float fromTop = -point.x;
    float fromHand = -dot(point, texel.xy * 2.0 - 1.0);
    float outside = texel.z < 0.75 ? max(fromTop, fromHand) : min(fromTop, fromHand);
    return texel.z < 0.25 ? 1.0 : Coverage(outside, pixel);
}

vec4 Paint() {
    vec2 point = place.xy;
    float pixel = PixelLength();
    float face = DistanceTo(point, size.xy);
    float below = DistanceTo(point + vec2(0, size.w * 0.5), size.xy + vec2(0, size.w * 0.5));
    float far = DistanceTo(point + vec2(0, place.z), size.xy);

    vec4 fill = mix(bottom, top, clamp(point.y / size.y * 0.5 + 0.5, 0.0, 1.0));
    float inBorder = Coverage(-face - size.z, pixel) * step(0.00001, size.z);
    fill = mix(fill, Over(border, fill), inBorder);

    float softness = max(place.w, pixel * 0.5);
    vec4 painted = shadow * smoothstep(softness, -softness, far);
    painted = Over(edge * Coverage(below, pixel), painted);
    painted = Over(fill * Coverage(face, pixel), painted);
    return painted * BeforeHand(point, pixel);
}

#endif
