// The room's emblem in the table's cloth. Its thread runs aslant and is a little lighter than the cloth, to which
// only this light is added.

#ifdef FRAGMENT

const float stripes = 9.75; // a unit, as many as the cloth has squares of one shade
const float lighter = 0.08;

vec4 Paint() {
    float seen = clamp(1.5 - 4.0 * stripes * pixel * length(ray), 0.0, 1.0); // or thinner than pixels, as the cloth's
    float twill = seen * (step(0.5, fract((worldPoint.x - worldPoint.z) * stripes)) - 0.5);
    vec3 cloth = _Color.rgb * mix(lampLight.y, lampLight.x, smoothstep(0.0, 1.0, AwayFromLamp()));
    float drawn = texture(_MainTex, texturePoint.xy).r;
    return vec4(cloth * lighter * drawn * (1.0 + 0.5 * twill), 0);
}

#endif
