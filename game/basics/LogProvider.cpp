/*
 * Hands out one logger for each name and passes its lines on to the engine's log. A logger asks
 * its factory for the level at every line, so a change of level also reaches loggers handed out
 * before.
 */
#include "game/basics/LogProvider.h"

#include "engine/scene/Errors.h"

bool EngineLog::IsEnabled(LogLevel level) const {
    return factory.Level <= level;
}

void EngineLog::WriteLine(LogLevel level, std::string_view message) const {
    const Log::Level channel = level >= LogLevel::Error  ? Log::Level::Error
                               : level == LogLevel::Warn ? Log::Level::Warning
                                                         : Log::Level::Info;
    Log::Write(channel, fmt::format("[{}]: {}", name, message));
}

EngineLog& EngineLogFactory::GetLogger(std::string_view name) {
    const auto found = loggers.find(name);
    if (found != loggers.end()) return found->second;
    // Entries of a map stay where they are when others are added, so references handed out earlier
    // remain valid.
    return loggers.emplace(std::string(name), EngineLog(name, *this)).first->second;
}

EngineLogFactory& LogProvider::Factory() {
    // Never deleted, so that loggers still work while other statics are being destroyed.
    static auto& factory = *new EngineLogFactory;
    return factory;
}

EngineLog& LogProvider::GetLogger(const std::type_info& type) {
    const std::string name = Errors::TypeName(type);
    const std::size_t scope = name.rfind("::");
    return GetLogger(scope == std::string::npos ? name : name.substr(scope + 2));
}
