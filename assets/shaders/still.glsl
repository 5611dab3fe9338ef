// What was drawn before, pixel by pixel, over the whole screen.

#ifdef VERTEX

layout(location = 0) in vec2 corner;

void main() {
    gl_Position = vec4(corner, 0, 1);
}

#else

uniform sampler2D picture;

out vec4 color;

void main() {
    color = texelFetch(picture, ivec2(gl_FragCoord.xy), 0);
}

#endif
