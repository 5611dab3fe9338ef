// A room's table as a player sees it when he sits down: cloth under the lamp, and the wooden rim in front of
// him. For the interface: a pixel is a unit there.

#ifdef FRAGMENT

const float rim = 164.0;
const float rimLine = 4.0;
const float rimShadow = 40.0;
const vec2 lampPlace = vec2(0, 110);
const float lampReach = 1200.0;
const float warmReach = 840.0;
const vec3 warmLight = vec3(1.0, 0.784, 0.47);

const float emblem = 720.0;
const float emblemHeight = 6.0;
const float card = 456.0; // in the middle of the screen: the emblem lies between it and the screen's edge

// Faint dark lines that run along the board and never quite straight.
float Grain(vec2 at) {
    float wave = 4.0 * sin(at.x * 0.0046) + 7.0 * sin(at.x * 0.0019 + 2.0);
    float line = abs(fract((at.y + wave) / 27.0) - 0.5);
    return 1.0 - 0.2 * smoothstep(0.42, 0.5, line);
}

vec3 Wood(vec2 at, float below) {
    return _LowColor.rgb * mix(1.6, 0.75, below / rim) * Grain(at);
}

// How much lighter the emblem's thread makes the cloth. Its drawing comes as if it covered the whole picture.
float Woven(vec2 at) {
    vec2 size = 1.0 / vec2(dFdx(point.x), dFdy(point.y));
    vec2 textureUnit = vec2(dFdx(texturePoint.x), dFdy(texturePoint.y));
    vec2 from = (at - vec2(_Side * 0.25 * (size.x + card), emblemHeight)) / emblem;
    vec2 inDrawing = texturePoint.xy + (from * size - at) * textureUnit;
    float light = texture(_MainTex, inDrawing).r * step(max(abs(from.x), abs(from.y)), 0.5);
    float twill = step(0.5, fract((at.x - at.y) / 8.0)) - 0.5;
    return 0.12 * abs(_Side) * light * (1.0 + 0.5 * twill);
}

vec3 Cloth(vec2 at, float above) {
    float away = distance(at, lampPlace);
    vec3 color = _Color.rgb * mix(1.3, 0.45, smoothstep(0.0, 1.0, away / lampReach));
    color = mix(color, warmLight, 0.09 * (1.0 - smoothstep(0.0, 1.0, away / warmReach)));
    vec2 thread = fract(at / 8.0) - 0.5;
    color *= 1.0 - 0.04 * step(0.0, thread.x * thread.y) + Woven(at);
    return color * mix(0.6, 1.0, smoothstep(0.0, rimShadow, above));
}

vec4 Paint() {
    vec2 at = point.xy / vec2(dFdx(point.x), dFdy(point.y));
    float height = at.y + 0.5 / dFdy(point.y);
    if (height > rim) return vec4(Cloth(at, height - rim), 1);
    return vec4(height > rim - rimLine ? _PinColor.rgb : Wood(at, rim - height), 1);
}

#endif
