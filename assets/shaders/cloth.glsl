// The table's cloth under the lamp: a check weave, bright and a little warm in the middle.

#ifdef FRAGMENT

const float threads = 19.5; // squares of the weave a unit
const float warmReach = 0.7;

vec4 Paint() {
    float away = AwayFromLamp();
    vec3 color = _Color.rgb * mix(lampLight.y, lampLight.x, smoothstep(0.0, 1.0, away));
    color = mix(color, lampColor, lamp.w * (1.0 - smoothstep(0.0, warmReach, away)));

    // Seen from so far that its threads are thinner than pixels, the weave is even.
    float seen = clamp(1.5 - 2.0 * threads * pixel * length(ray), 0.0, 1.0);
    vec2 thread = fract(worldPoint.xz * threads * 0.5) - 0.5;
    color *= 1.0 - 0.04 * seen * step(0.0, thread.x * thread.y);

    // A trace of noise, or the dark parts would show where one shade ends and the next begins.
    float noise = fract(52.9829 * fract(dot(gl_FragCoord.xy, vec2(0.06711, 0.005837)))) - 0.5;
    return vec4(color + noise / 255.0, 1);
}

#endif
