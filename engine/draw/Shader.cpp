/*
 * Turns one GLSL text per shader into a linked program and remembers where its uniforms are. Begun
 * compiles and links without asking for the result, so the driver can work while the game goes on;
 * Finish asks, and may have to wait. BuildAhead puts a Begun into a map under its name, and the
 * constructor takes it from there or begins one itself. Use has to come before Set and before
 * drawing, since both act on the program that is current.
 */
#include "engine/draw/Shader.h"

#include "engine/Benchmark.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <array>
#include <glm/gtc/type_ptr.hpp>
#include <map>
#include <optional>

namespace {

// Has to stay the first piece that Compile passes on, since GLSL accepts a version line only at
// the very start.
constexpr std::string_view common = "#version 300 es\nprecision highp float;\nprecision highp int;\n";

std::string PrintedBy(GLuint object, decltype(glGetShaderInfoLog) print) {
    // Longer logs are cut to 1999 characters and the closing zero.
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

void Compile(GLuint shader, GLenum kind, const std::string& base, const std::string& text) {
    constexpr std::string_view corners = "#define VERTEX\n#line 1\n", pixels = "#define FRAGMENT\n#line 1\n";
    constexpr std::string_view ownLines = "\n#line 1\n"; // what the compiler says counts from there
    const std::string_view which = kind == GL_VERTEX_SHADER ? corners : pixels;
    const std::array parts = {common.data(), which.data(), base.data(), ownLines.data(), text.data()};
    const std::array sizes = {static_cast<GLint>(common.size()), static_cast<GLint>(which.size()),
                              static_cast<GLint>(base.size()), static_cast<GLint>(ownLines.size()),
                              static_cast<GLint>(text.size())};
    glShaderSource(shader, parts.size(), parts.data(), sizes.data());
    glCompileShader(shader);
}

// A program that the driver builds, on a thread of its own if it has one, until somebody asks how it went.
struct Begun {
    GLuint program = glCreateProgram();
    std::array<GLuint, 2> parts{};

    Begun(std::string_view name, std::string_view baseName) {
        const std::string text = Read(name);
        // An empty file counts as a missing one: parts stay 0, by which Finish knows it. A base
        // that can't be read is logged, and the text is compiled without it.
        if (text.empty()) return;
        const std::string base = baseName.empty() ? "" : Read(baseName);
        constexpr std::array<GLenum, 2> kinds = {GL_VERTEX_SHADER, GL_FRAGMENT_SHADER};
        std::ranges::transform(kinds, parts.begin(), &glCreateShader); // for this the game has to wait
        for (std::size_t i = 0; i < parts.size(); ++i) {
            Compile(parts[i], kinds[i], base, text);
            glAttachShader(program, parts[i]);
        }
        glLinkProgram(program);
    }

    bool Finish(std::string_view name) const {
        if (parts[0] == 0) return false; // there is no such file
        GLint isLinked = 0;
        // This question waits for the driver if it is still building.
        glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
        for (const GLuint part : parts) {
            if (!isLinked) LogFault(name, PrintedBy(part, glGetShaderInfoLog));
            // GL keeps a deleted shader for as long as it is attached, so these go with the
            // program.
            glDeleteShader(part);
        }
        if (!isLinked) LogFault(name, PrintedBy(program, glGetProgramInfoLog));
        return isLinked;
    }

private:
    static void LogFault(std::string_view name, const std::string& words) {
        if (!words.empty()) Log::Error("shaders/{}.glsl: {}", name, words);
    }
};

std::map<std::string, Begun>& BuiltAhead() {
    static auto& begun = *new std::map<std::string, Begun>;
    return begun;
}

}

void Shader::BuildAhead(const std::string& name, std::string_view base) {
    // If the name is there already, nothing is built, even if the base is another.
    BuiltAhead().try_emplace(name, name, base);
    glFlush(); // the driver begins
}

Shader::Shader(std::string_view name, std::string_view base) {
    const Benchmark::Part part("shaders");
    // Taking it out of the map leaves the program one owner, whose destructor deletes it. A second
    // Shader of the same name compiles anew.
    const auto ahead = BuiltAhead().extract(std::string(name));
    const Begun begun = ahead ? ahead.mapped() : Begun(name, base);
    program = begun.program;
    // The list of uniforms stays empty, and Use then sets program 0 instead.
    if (!begun.Finish(name)) return;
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
