// Paints everything flat in the interface: panels with a border, an edge and a shadow, pictures, and letters.
// Shapes are rounded rectangles around 0. Their lengths come as parts of one length, whatever that is.

#ifdef VERTEX

layout(location = 0) in vec3 position;
layout(location = 1) in vec4 placeAndShadow; // where in the shape, how far the shadow lies below, its blur
layout(location = 2) in vec4 texelAndSheet;  // where in the texture, which texture, opacity of it all
layout(location = 3) in vec4 sizes;          // half width, half height, border, edge
layout(location = 4) in vec4 radii;          // top left, top right, bottom right, bottom left
layout(location = 5) in vec4 topColor;       // colours are multiplied by their opacity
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
    texel = texelAndSheet;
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

uniform sampler2D letters;
uniform sampler2D picture;

out vec4 color;

// How far a point lies outside a rounded rectangle.
float distanceTo(vec2 point, vec2 halfSize) {
    vec2 side = point.x < 0.0 ? radius.xw : radius.yz;
    float corner = point.y > 0.0 ? side.x : side.y;
    vec2 outside = abs(point) - halfSize + corner;
    return min(max(outside.x, outside.y), 0.0) + length(max(outside, 0.0)) - corner;
}

vec4 over(vec4 front, vec4 back) {
    return front + back * (1.0 - front.a);
}

void main() {
    vec2 point = place.xy;
    float pixel = max(length(vec4(dFdx(point), dFdy(point))) * 0.7071, 0.000001);

    float face = distanceTo(point, size.xy);
    float below = distanceTo(point + vec2(0, size.w * 0.5), size.xy + vec2(0, size.w * 0.5));
    float far = distanceTo(point + vec2(0, place.z), size.xy);

    vec4 fill = mix(bottom, top, clamp(point.y / size.y * 0.5 + 0.5, 0.0, 1.0));
    float inBorder = clamp((face + size.z) / pixel + 0.5, 0.0, 1.0) * step(0.00001, size.z);
    fill = mix(fill, over(border, fill), inBorder);
    fill *= texel.z < 0.5 ? vec4(texture(letters, texel.xy).r) : texture(picture, texel.xy);

    float softness = max(place.w, pixel * 0.5);
    color = shadow * smoothstep(softness, -softness, far);
    color = over(edge * clamp(0.5 - below / pixel, 0.0, 1.0), color);
    color = over(fill * clamp(0.5 - face / pixel, 0.0, 1.0), color);
    color *= texel.w;
}

#endif
