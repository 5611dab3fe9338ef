// A picture out of focus. A _Size of 0 is sharp, at 2 only large shapes are left.

#ifdef FRAGMENT

const int points = 24;
const float turn = 2.39996; // spreads them evenly over a disc
const float widest = 0.012; // of the picture's height, for each unit of _Size

vec4 Paint() {
    vec2 height = vec2(textureSize(_MainTex, 0));
    vec2 reach = widest * _Size * vec2(height.y / height.x, 1);
    vec4 sum = vec4(0);
    for (int i = 0; i < points; ++i) {
        float away = sqrt((float(i) + 0.5) / float(points));
        float angle = float(i) * turn;
        sum += texture(_MainTex, texturePoint.xy + reach * away * vec2(cos(angle), sin(angle)), _Size);
    }
    return sum / float(points) * vec4(_Color.rgb, 1) * _Color.a;
}

#endif
