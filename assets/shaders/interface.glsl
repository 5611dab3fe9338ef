// What all shaders of the interface have in common. Shapes are rounded rectangles around 0. Their lengths come
// as parts of one length, whatever that is.

#ifdef VERTEX

layout(location = 0) in vec3 position;
layout(location = 1) in vec4 placeAndShadow;  // where in the shape, how far the shadow lies below, its blur
layout(location = 2) in vec4 texelAndOpacity; // where in the texture, which part of a panel, opacity of it all
layout(location = 3) in vec4 sizes;           // half width, half height, border, edge
layout(location = 4) in vec4 radii;           // top left, top right, bottom right, bottom left
layout(location = 5) in vec4 topColor;        // colours are multiplied by their opacity
layout(location = 6) in vec4 bottomColor;
layout(location = 7) in vec4 borderColor;
layout(location = 8) in vec4 edgeColor;
layout(location = 9) in vec4 shadowColor;

uniform mat4 toScreen;

out vec4 place;
out vec4 texel;
flat out vec4 size;
flat out vec4 radius;
flat out vec4 top;
flat out vec4 bottom;
flat out vec4 border;
flat out vec4 edge;
flat out vec4 shadow;

void main() {
    gl_Position = toScreen * vec4(position, 1);
    place = placeAndShadow;
    texel = texelAndOpacity;
    size = sizes;
    radius = radii;
    top = topColor;
    bottom = bottomColor;
    border = borderColor;
    edge = edgeColor;
    shadow = shadowColor;
}

#else

in vec4 place;
in vec4 texel;
flat in vec4 size;
flat in vec4 radius;
flat in vec4 top;
flat in vec4 bottom;
flat in vec4 border;
flat in vec4 edge;
flat in vec4 shadow;

uniform sampler2D sheet;

out vec4 color;

vec4 Paint();

void main() {
    color = Paint() * texel.w;
}

// How far a point lies outside a rounded rectangle.
float DistanceTo(vec2 point, vec2 halfSize) {
    vec2 side = point.x < 0.0 ? radius.xw : radius.yz;
    float corner = point.y > 0.0 ? side.x : side.y;
    vec2 outside = abs(point) - halfSize + corner;
    return min(max(outside.x, outside.y), 0.0) + length(max(outside, 0.0)) - corner;
}

float PixelLength() {
    return length(vec4(dFdx(place.xy), dFdy(place.xy))) * 0.7071;
}

// How much of a pixel is covered by what begins at this distance from its middle.
float Coverage(float outside, float pixel) {
    return clamp(0.5 - outside / pixel, 0.0, 1.0);
}

#endif
