#include "engine/text/Log.h"

#include <algorithm>
#include <cstdio>
#include <vector>

namespace {

struct Entry {
    int id;
    Log::Listener listener;
};

std::vector<Entry> listeners;
int lastId = 0;
bool isConsoleOn = true;

}

void Log::Write(Level level, std::string_view line) {
    if (isConsoleOn) {
        std::fwrite(line.data(), 1, line.size(), stderr);
        std::fputc('\n', stderr);
    }
    for (const Entry& entry : std::vector<Entry>(listeners)) entry.listener(level, line);
}

int Log::AddListener(Listener listener) {
    listeners.push_back({++lastId, std::move(listener)});
    return lastId;
}

void Log::RemoveListener(int id) {
    std::erase_if(listeners, [=](const Entry& entry) { return entry.id == id; });
}

void Log::SetConsole(bool isOn) {
    isConsoleOn = isOn;
}
