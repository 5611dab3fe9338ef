#pragma once
#include <cstdint>
#include <fmt/format.h>
#include <functional>
#include <string>
#include <string_view>

// Where every line of the game and of the layer goes. Tokens, keys and the like are masked here,
// once, before a line reaches the console, a file or a listener.
namespace Log {

enum class Level : std::uint8_t { Debug, Info, Warning, Error };

void Write(Level level, std::string_view line);

template<class... Args>
void Debug(fmt::format_string<Args...> text, Args&&... args) {
    Write(Level::Debug, fmt::format(text, std::forward<Args>(args)...));
}
template<class... Args>
void Info(fmt::format_string<Args...> text, Args&&... args) {
    Write(Level::Info, fmt::format(text, std::forward<Args>(args)...));
}
template<class... Args>
void Warning(fmt::format_string<Args...> text, Args&&... args) {
    Write(Level::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template<class... Args>
void Error(fmt::format_string<Args...> text, Args&&... args) {
    Write(Level::Error, fmt::format(text, std::forward<Args>(args)...));
}

// Sees every line after masking: the diagnostics' files, or a test that waits for a line.
using Listener = std::function<void(Level, std::string_view line)>;
int AddListener(Listener listener);
void RemoveListener(int id);

// Whether lines also go to the console. On at start.
void SetConsole(bool isOn);

}
