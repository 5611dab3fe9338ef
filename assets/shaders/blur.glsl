// A picture out of focus. A _Size of 0 is sharp, at 2 only large shapes are left.

#ifdef FRAGMENT

const int points = 40;
const float turn = 2.39996; // spreads them evenly over a disc
const float widest = 0.022; // of the picture's height, for each unit of _Size

vec4 Paint() {
    // Where the picture lies in its texture, so that its neighbours are not mixed in.
    vec2 step = vec2(dFdx(texturePoint.x), dFdy(texturePoint.y));
    vec2 part = vec2(dFdx(point.x), dFdy(point.y));
    vec2 first = texturePoint.xy - (point.xy + 0.5) * step / part;
    vec2 last = first + step / part;
    vec2 margin = exp2(_Size) / vec2(textureSize(_MainTex, 0));
    vec2 low = min(first, last) + margin, high = max(first, last) - margin;

    vec2 reach = widest * _Size / part.y * step;
    vec4 sum = vec4(0);
    for (int i = 0; i < points; ++i) {
        float away = sqrt((float(i) + 0.5) / float(points));
        float angle = float(i) * turn;
        vec2 at = texturePoint.xy + reach * away * vec2(cos(angle), sin(angle));
        sum += texture(_MainTex, clamp(at, low, high), _Size);
    }
    return sum / float(points) * vec4(_Color.rgb, 1) * _Color.a;
}

#endif
