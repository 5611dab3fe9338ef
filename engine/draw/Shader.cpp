#include "engine/draw/Shader.h"

#include "engine/Benchmark.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <array>
#include <glm/gtc/type_ptr.hpp>
#include <optional>

namespace {

constexpr std::string_view common = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

std::string PrintedBy(GLuint object, decltype(glGetShaderInfoLog) print) {
    std::array<char, 2000> text{};
    print(object, text.size(), nullptr, text.data());
    return text.data();
}

std::string Read(std::string_view name) {
    const std::optional<std::string> text =
        Files::Read(Files::ResourceFolder() / fmt::format("shaders/{}.glsl", name));
    if (!text) Log::Error("There is no shaders/{}.glsl", name);
    return text.value_or("");
}

GLuint Compile(std::string_view name, GLenum kind, const std::string& base, const std::string& text) {
    constexpr std::string_view corners = "#define VERTEX\n#line 1\n", pixels = "#define FRAGMENT\n#line 1\n";
    constexpr std::string_view ownLines = "\n#line 1\n"; // what the compiler says counts from there
    const std::string_view which = kind == GL_VERTEX_SHADER ? corners : pixels;
    const std::array parts = {common.data(), which.data(), base.data(), ownLines.data(), text.data()};
    const std::array sizes = {static_cast<GLint>(common.size()), static_cast<GLint>(which.size()),
                              static_cast<GLint>(base.size()), static_cast<GLint>(ownLines.size()),
                              static_cast<GLint>(text.size())};
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, parts.size(), parts.data(), sizes.data());
    glCompileShader(shader);
    GLint isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (!isCompiled) Log::Error("shaders/{}.glsl: {}", name, PrintedBy(shader, glGetShaderInfoLog));
    return shader;
}

bool Build(std::string_view name, std::string_view baseName, GLuint program) {
    const std::string text = Read(name);
    if (text.empty()) return false;
    const std::string base = baseName.empty() ? "" : Read(baseName);
    for (const GLenum kind : {GL_VERTEX_SHADER, GL_FRAGMENT_SHADER}) {
        const GLuint part = Compile(name, kind, base, text);
        glAttachShader(program, part);
        glDeleteShader(part);
    }
    glLinkProgram(program);
    GLint isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (!isLinked) Log::Error("shaders/{}.glsl: {}", name, PrintedBy(program, glGetProgramInfoLog));
    return isLinked;
}

}

Shader::Shader(std::string_view name, std::string_view base) : program(glCreateProgram()) {
    const Benchmark::Part part("shaders");
    if (!Build(name, base, program)) return;
    GLint count = 0;
    glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; ++i) {
        std::array<char, 100> uniform{};
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(program, static_cast<GLuint>(i), uniform.size(), nullptr, &size, &type,
                           uniform.data());
        uniforms.push_back({uniform.data(), glGetUniformLocation(program, uniform.data())});
    }
}

Shader::~Shader() {
    glDeleteProgram(program);
}

void Shader::Use() const {
    isFirstDraw = std::exchange(isNew, false);
    glUseProgram(uniforms.empty() ? 0 : program);
}

int Shader::Find(std::string_view uniform) const {
    const auto found = std::find_if(uniforms.begin(), uniforms.end(),
                                    [=](const Uniform& each) { return each.name == uniform; });
    return found == uniforms.end() ? -1 : found->place;
}

void Shader::Set(int uniform, int value) {
    glUniform1i(uniform, value);
}
void Shader::Set(int uniform, float value) {
    glUniform1f(uniform, value);
}
void Shader::Set(int uniform, const glm::vec2& value) {
    glUniform2fv(uniform, 1, glm::value_ptr(value));
}
void Shader::Set(int uniform, const glm::vec3& value) {
    glUniform3fv(uniform, 1, glm::value_ptr(value));
}
void Shader::Set(int uniform, const glm::vec4& value) {
    glUniform4fv(uniform, 1, glm::value_ptr(value));
}
void Shader::Set(int uniform, const glm::mat4& value) {
    glUniformMatrix4fv(uniform, 1, GL_FALSE, glm::value_ptr(value));
}
