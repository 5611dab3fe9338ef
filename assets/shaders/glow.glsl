// Where a tile can be played: a glowing frame of its size, filled or not.

#ifdef FRAGMENT

const vec2 tile = vec2(1, 0.5);
const float frame = 0.064;
const float reach = 0.41;

vec4 Paint() {
    float size = pixel * length(ray);
    float away = ToRectangle(point.xz, tile, 0.13);
    vec3 light = mix(_Color.rgb, vec3(1), 0.6 * _Fill);

    float around = pow(clamp(1.0 - max(away, 0.0) / reach, 0.0, 1.0), 2.0) * mix(0.5, 0.8, _Blend);
    vec4 color = vec4(_Color.rgb, 1) * around;
    vec3 inside = mix(_Color.rgb, light, 0.25 * _Blend);
    color = mix(color * (1.0 - Inside(away, size)), vec4(inside, 1) * 0.92, Inside(away, size) * _Fill);
    color = Over(vec4(light, 1) * Inside(abs(away + frame / 2.0) - frame / 2.0, size), color);
    return color * _Color.a;
}

#endif
