#pragma once
#include "engine/text/Log.h"

#include <concepts>
#include <cstdint>
#include <exception>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <typeinfo>

enum class LogLevel : std::uint8_t { All, Debug, Info, Warn, Error, Fatal, Off };

// What may stand in a line. An exception has a line of its own.
template<class... Args>
concept LineValues = (!std::derived_from<std::remove_cvref_t<Args>, std::exception> && ...);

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
        requires LineValues<Args...>
    void Debug(fmt::format_string<Args...> text, Args&&... args) const {
        Write(LogLevel::Debug, text, args...);
    }
    template<class... Args>
        requires LineValues<Args...>
    void Info(fmt::format_string<Args...> text, Args&&... args) const {
        Write(LogLevel::Info, text, args...);
    }
    template<class... Args>
        requires LineValues<Args...>
    void Warn(fmt::format_string<Args...> text, Args&&... args) const {
        Write(LogLevel::Warn, text, args...);
    }
    template<class... Args>
        requires LineValues<Args...>
    void Error(fmt::format_string<Args...> text, Args&&... args) const {
        Write(LogLevel::Error, text, args...);
    }
    template<class... Args>
        requires LineValues<Args...>
    void Fatal(fmt::format_string<Args...> text, Args&&... args) const {
        Write(LogLevel::Fatal, text, args...);
    }
    // With what went wrong on the next line.
    void Debug(std::string_view message, const std::exception& exception) const {
        Write(LogLevel::Debug, withException, message, exception.what());
    }
    void Info(std::string_view message, const std::exception& exception) const {
        Write(LogLevel::Info, withException, message, exception.what());
    }
    void Warn(std::string_view message, const std::exception& exception) const {
        Write(LogLevel::Warn, withException, message, exception.what());
    }
    void Error(std::string_view message, const std::exception& exception) const {
        Write(LogLevel::Error, withException, message, exception.what());
    }
    void Fatal(std::string_view message, const std::exception& exception) const {
        Write(LogLevel::Fatal, withException, message, exception.what());
    }

private:
    static constexpr const char* withException = "{}\nException: {}";

    bool IsEnabled(LogLevel level) const;
    template<class... Args>
    void Write(LogLevel level, fmt::string_view text, const Args&... args) const {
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

private:
    std::map<std::string, EngineLog, std::less<>> loggers;
};

// Where every class takes its logger, once, under its own name.
class LogProvider {
public:
    static EngineLogFactory& Factory();
    static EngineLog& GetLogger(std::string_view name) { return Factory().GetLogger(name); }
    // Named after the type, without its namespace.
    static EngineLog& GetLogger(const std::type_info& type);
};
