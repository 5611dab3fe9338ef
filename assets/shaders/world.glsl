// The base of all shaders for objects in the world. Each of them says in Paint() what colour a pixel has,
// multiplied by its opacity. The names that start with "_" are the material's (see Material.cpp).

#define _FColor _LowColor
#define _SColor _MarkColor
#define _Blend numbers.x
#define _FadeState numbers.x
#define _Size numbers.x
#define _Side numbers.x
#define _Fill numbers.y
#define _Border numbers.y
#define _BorderFeather numbers.z
#define _EndBorder numbers.w

uniform vec4 lamp; // where it hangs (x, z), how far it reaches, how much of its own colour is seen
uniform vec3 lampColor;
uniform vec2 lampLight; // what colours are multiplied with out of its reach, and right below it

#ifdef VERTEX

layout(location = 0) in vec3 corner;
layout(location = 1) in vec4 cornerTexture;
layout(location = 2) in vec4 placeX;
layout(location = 3) in vec4 placeY;
layout(location = 4) in vec4 placeZ;
layout(location = 5) in vec4 color0;
layout(location = 6) in vec4 color1;
layout(location = 7) in vec4 color2;
layout(location = 8) in vec4 color3;
layout(location = 9) in vec4 cornerNumbers;

uniform mat4 camera;
uniform vec4 eye; // the camera's place and 1, or without perspective: against its view, and 0
uniform vec3 forward;
uniform vec3 upward;
uniform float handDistance;

out vec3 point;      // in the object's space
out vec3 worldPoint; // in the world
out vec3 ray;        // from the camera to the point, in the object's space
out vec4 texturePoint;
flat out vec3 toLight; // the direction that light comes from, in the object's space
flat out vec4 _Color;
flat out vec4 _LowColor;
flat out vec4 _MarkColor;
flat out vec4 _PinColor;
flat out vec4 numbers;

// How much a point is moved for each unit that it is nearer to the camera than its object's middle. In a hand
// things are seen from a little below wherever they are on the screen, so that their lower edge shows.
vec3 Lean(vec3 middle) {
    const float lowerEdge = 0.33, toTable = 1.4;
    vec3 view = middle - eye.xyz;
    float away = dot(view, forward);
    float held = 1.0 - smoothstep(handDistance, handDistance + toTable, away);
    return held * (forward - view / away + upward * lowerEdge);
}

void main() {
    vec4 here = vec4(corner, 1);
    mat3 place = mat3(placeX.xyz, placeY.xyz, placeZ.xyz); // turned: its columns are the matrix's rows
    float scale = dot(place[0], place[0]) + dot(place[1], place[1]) + dot(place[2], place[2]);
    point = corner;
    worldPoint = vec3(dot(placeX, here), dot(placeY, here), dot(placeZ, here));
    ray = worldPoint * eye.w - eye.xyz;
    if (handDistance > 0.0) {
        vec3 middle = vec3(placeX.w, placeY.w, placeZ.w);
        vec3 lean = Lean(middle);
        worldPoint -= lean * dot(worldPoint - middle, forward);
        ray = worldPoint - eye.xyz;
        ray += lean * dot(ray, forward);
    }
    ray = place * ray * 3.0 / scale;
    toLight = normalize(place * vec3(0, 0.6, 1)); // from the top of the screen, whichever way a tile lies
    texturePoint = cornerTexture;
    _Color = color0;
    _LowColor = color1;
    _MarkColor = color2;
    _PinColor = color3;
    numbers = cornerNumbers;
    gl_Position = camera * vec4(worldPoint, 1);
}

#else

in vec3 point;
in vec3 worldPoint;
in vec3 ray;
in vec4 texturePoint;
flat in vec3 toLight;
flat in vec4 _Color;
flat in vec4 _LowColor;
flat in vec4 _MarkColor;
flat in vec4 _PinColor;
flat in vec4 numbers;

uniform sampler2D _MainTex; // also called _MainTex01
uniform sampler2D _MainTex02;
uniform float pixel;       // how large one is at a distance of 1
uniform float screenWidth; // in pixels

out vec4 result;

vec4 Paint();

void main() {
    result = Paint();
}

// From 0 right below the lamp to 1 where its reach ends.
float AwayFromLamp() {
    return lamp.z > 0.0 ? distance(worldPoint.xz, lamp.xy) / lamp.z : 0.0;
}

// From the edge of a rectangle with round corners, negative inside.
float ToRectangle(vec2 from, vec2 halfSize, float radius) {
    vec2 beyond = abs(from) - halfSize + radius;
    return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
}

// 1 inside of an edge at this distance, 0 outside, and between over the pixel that it runs through.
float Inside(float distance, float pixelSize) {
    return clamp(0.5 - distance / pixelSize, 0.0, 1.0);
}

// Tiles and their shadows go in and out of sight at the ends of a player's rack.
float ShownOnRack() {
    if (_Border <= 0.0) return 1.0;
    float across = gl_FragCoord.x / screenWidth;
    return smoothstep(_Border, _Border + _BorderFeather, across) *
           (1.0 - smoothstep(_EndBorder - _BorderFeather, _EndBorder, across));
}

vec4 Over(vec4 above, vec4 below) {
    return above + below * (1.0 - above.a);
}

#endif
