#pragma once
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// How triangles are painted: a program for the graphics chip from assets/shaders. "tile" is
// assets/shaders/tile.glsl, one file for corners and pixels, compiled once with VERTEX and once with FRAGMENT
// defined. What both read of the outside are its uniforms.
class Shader {
public:
    // A broken or missing one draws nothing, with the compiler's words in the log. It may build on another
    // file, which then stands before it.
    explicit Shader(std::string_view name, std::string_view base = {});
    ~Shader();
    Shader(const Shader&) = delete;
    Shader& operator=(const Shader&) = delete;

    // Leaves less to wait for when it is made.
    static void BuildAhead(const std::string& name, std::string_view base = {});

    // For the draw calls that follow.
    void Use() const;
    // Once for each shader in use: drivers finish it only when something is drawn with it.
    static bool TakeFirstDraw() { return std::exchange(isFirstDraw, false); }

    // Where a uniform is, -1 if the shader has no such. Ask once, not in every frame.
    int Find(std::string_view uniform) const;

    // Of the shader in use. A uniform that it doesn't have is passed over.
    static void Set(int uniform, int value); // for a texture: its unit
    static void Set(int uniform, float value);
    static void Set(int uniform, const glm::vec2& value);
    static void Set(int uniform, const glm::vec3& value);
    static void Set(int uniform, const glm::vec4& value);
    static void Set(int uniform, const glm::mat4& value);

private:
    struct Uniform {
        std::string name;
        int place;
    };

    static inline bool isFirstDraw = false;

    std::uint32_t program = 0;
    mutable bool isNew = true;
    std::vector<Uniform> uniforms;
};
