// On what the boneyard lies: a board with a rim of the room's wood and its darkened cloth inside.

#ifdef FRAGMENT

const vec2 board = vec2(5.8, 3.36);
const float corner = 0.6;
const float edge = 0.17; // how much of it is seen below
const float rim = 0.27;
const float lineWidth = 0.045;
const float softness = 0.4;

vec4 Paint() {
    float size = pixel * length(ray);
    float away = ToRectangle(point.xz, board, corner);
    float awayFromEdge = ToRectangle(point.xz + vec2(0, edge), board, corner);
    float shadow = 1.0 - smoothstep(-softness, softness, ToRectangle(point.xz + vec2(0, 0.3), board, corner));

    float height = clamp(0.5 + point.z / board.y * 0.5, 0.0, 1.0);
    vec3 wood = mix(_LowColor.rgb, _Color.rgb, height);
    vec3 color = mix(wood, wood * 1.5, Inside(abs(away + lineWidth) - lineWidth / 2.0, size));
    vec3 cloth = _MarkColor.rgb * mix(0.84, 0.58, height);
    color = mix(color, cloth, Inside(away + rim, size));
    color = mix(color, _PinColor.rgb, Inside(abs(away + rim) - lineWidth / 2.0, size));

    vec4 below = mix(vec4(0, 0, 0, 0.4) * shadow, vec4(_LowColor.rgb * 0.5, 1), Inside(awayFromEdge, size));
    return mix(below, vec4(color, 1), Inside(away, size));
}

#endif
