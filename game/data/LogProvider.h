#pragma once
#include "engine/text/Log.h"

#include <concepts>
#include <cstdint>
#include <exception>
#include <string>
#include <string_view>
#include <typeinfo>

enum class LogLevel : std::uint8_t { All, Debug, Info, Warn, Error, Fatal, Off };

// Writes the lines of one class under its name, as long as the factory's level lets them through.
class EngineLog {
public:
    EngineLog(std::string_view name, const class EngineLogFactory& factory) : name(name), factory(factory) {}

    bool IsDebugEnabled() const { return IsEnabled(LogLevel::Debug); }
    bool IsInfoEnabled() const { return IsEnabled(LogLevel::Info); }
    bool IsWarnEnabled() const { return IsEnabled(LogLevel::Warn); }
    bool IsErrorEnabled() const { return IsEnabled(LogLevel::Error); }
    bool IsFatalEnabled() const { return IsEnabled(LogLevel::Fatal); }

    // The text is built only when it is written.
    template<class... Args>
    void Debug(fmt::format_string<Args...> text, Args&&... args) const {
        Write(LogLevel::Debug, text, args...);
    }
    template<class... Args>
    void Info(fmt::format_string<Args...> text, Args&&... args) const {
        Write(LogLevel::Info, text, args...);
    }
    template<class... Args>
        requires(!(std::derived_from<std::remove_cvref_t<Args>, std::exception> || ...))
    void Warn(fmt::format_string<Args...> text, Args&&... args) const {
        Write(LogLevel::Warn, text, args...);
    }
    template<class... Args>
        requires(!(std::derived_from<std::remove_cvref_t<Args>, std::exception> || ...))
    void Error(fmt::format_string<Args...> text, Args&&... args) const {
        Write(LogLevel::Error, text, args...);
    }
    template<class... Args>
    void Fatal(fmt::format_string<Args...> text, Args&&... args) const {
        Write(LogLevel::Fatal, text, args...);
    }
    // With what went wrong on a line of its own.
    void Error(std::string_view message, const std::exception& exception) const {
        Error("{}\nException: {}", message, exception.what());
    }
    void Warn(std::string_view message, const std::exception& exception) const {
        Warn("{}\nException: {}", message, exception.what());
    }

private:
    bool IsEnabled(LogLevel level) const;
    template<class Text, class... Args>
    void Write(LogLevel level, const Text& text, Args&... args) const {
        if (IsEnabled(level)) WriteLine(level, fmt::format(fmt::runtime(text), args...));
    }
    void WriteLine(LogLevel level, std::string_view message) const;

    std::string name;
    const EngineLogFactory& factory;
};

// Makes one logger a name and holds the level below which lines are dropped.
class EngineLogFactory {
public:
    EngineLog& GetLogger(std::string_view name);

    LogLevel Level = LogLevel::All;
    bool ForceLogging = false;
};

// Where every class takes its logger, once, under its own name.
class LogProvider {
public:
    static EngineLogFactory& Factory();
    static EngineLog& GetLogger(std::string_view name) { return Factory().GetLogger(name); }
    // Named after the type, without its namespace.
    static EngineLog& GetLogger(const std::type_info& type);
};
