#include "engine/text/Log.h"

#include "engine/scene/Errors.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstdio>
#include <vector>

using namespace std::string_view_literals;

namespace {

constexpr std::array secretMembers = {"token"sv,       "userKey"sv,       "key"sv,
                                      "_key"sv,        "friendKey"sv,     "challengerKey"sv,
                                      "accessToken"sv, "firebaseToken"sv, "upload_url"sv};
constexpr std::string_view blanks = " \t\r\n";

// --- JSON. In a text inside of JSON each quotation mark stands behind a backslash, one level further in
// behind three, then seven. A mark with more belongs to a text of that level, one with fewer ends the level.

std::size_t BackslashesBefore(std::string_view line, std::size_t place) {
    return place - (line.substr(0, place).find_last_not_of('\\') + 1);
}

// The level on which a quotation mark with so many backslashes opens or closes a text.
int LevelOf(std::size_t backslashes) {
    return std::countr_one(backslashes);
}

// Behind the mark that closes a text. One that was cut off goes on to the end.
std::size_t EndOfText(std::string_view line, std::size_t from, int level) {
    std::size_t mark = line.find('"', from);
    while (mark != line.npos && LevelOf(BackslashesBefore(line, mark)) > level)
        mark = line.find('"', mark + 1);
    return std::min(mark, line.size() - 1) + 1;
}

// Behind a value of any kind.
std::size_t EndOfValue(std::string_view line, std::size_t from, int level) {
    int open = 0;
    for (std::size_t at = from; at < line.size(); ++at) {
        switch (line[at]) {
        case '"':
            if (LevelOf(BackslashesBefore(line, at)) < level) return at;
            at = EndOfText(line, at + 1, level) - 1;
            if (open == 0) return at + 1;
            break;
        case '{':
        case '[': ++open; break;
        case '}':
        case ']':
            if (open <= 1) return at + open;
            --open;
            break;
        case ',':
            if (open == 0) return at;
            break;
        }
    }
    return line.size();
}

// Something in a line that nobody may see, and the marks between which its mask stands.
struct Secret {
    std::size_t begin = 0;
    std::size_t end = 0;
    std::string_view mark = {};
};

// Whether the text ends with a secret member's name, or with what is left of one after a cut.
bool EndsWithSecretName(std::string_view text) {
    return std::any_of(secretMembers.begin(), secretMembers.end(), [=](std::string_view name) {
        if (text.size() <= name.size()) return name.ends_with(text);
        return text.ends_with(name) && text[text.size() - name.size() - 1] == '"';
    });
}

// "token":"..." and its like, also with backslashes.
Secret FindMember(std::string_view line, std::size_t colon) {
    const std::size_t mark = line.substr(0, colon).find_last_not_of(blanks);
    if (mark == line.npos || line[mark] != '"') return {};
    const std::size_t backslashes = BackslashesBefore(line, mark);
    if (!EndsWithSecretName(line.substr(0, mark - backslashes))) return {};

    const std::size_t begin = line.find_first_not_of(blanks, colon + 1);
    if (begin == line.npos) return {};
    const Secret secret{begin, EndOfValue(line, begin, LevelOf(backslashes)),
                        line.substr(mark - backslashes, backslashes + 1)};
    const std::string_view value = line.substr(begin, secret.end - begin);
    const bool isEmpty = value.size() == 2 * secret.mark.size() && value.starts_with(secret.mark) &&
                         value.ends_with(secret.mark);
    return isEmpty ? Secret() : secret;
}

// token=... and ?key=...
Secret FindQueryValue(std::string_view line, std::size_t equals) {
    const std::string_view before = line.substr(0, equals);
    if (!before.ends_with("oken") && !before.ends_with("?key") && !before.ends_with("&key")) return {};
    return {equals + 1, std::min(line.find_first_of("&#\"'\\ \t\r\n", equals), line.size())};
}

// signin/facebook/... and webhooks/12/...
Secret FindPath(std::string_view line, std::size_t slash) {
    const std::string_view before = line.substr(0, slash - BackslashesBefore(line, slash));
    if (!before.ends_with("signin") && !before.ends_with("webhooks")) return {};
    const std::size_t next = line.find_first_of("/?#\"' \t\r\n", slash + 1);
    if (next == line.npos || line[next] != '/') return {};
    const std::size_t end = std::min(line.find_first_of("?#\"' \t\r\n", next), line.size());
    return {next + 1, end - BackslashesBefore(line, end)};
}

Secret FindSecret(std::string_view line, std::size_t at) {
    switch (line[at]) {
    case ':': return FindMember(line, at);
    case '=': return FindQueryValue(line, at);
    case '/': return FindPath(line, at);
    default: return {};
    }
}

// The line itself if there is nothing to mask, else a copy in the given text.
std::string_view Mask(std::string_view line, std::string& masked) {
    std::size_t done = 0;
    for (std::size_t at = 0; at < line.size(); ++at) {
        const Secret secret = FindSecret(line, at);
        if (secret.begin >= secret.end) continue;
        masked.append(line, done, secret.begin - done).append(secret.mark).append("***").append(secret.mark);
        done = secret.end;
        at = done - 1;
    }
    return done == 0 ? line : masked.append(line, done);
}

// --- Who sees the lines

struct Entry {
    int id;
    Log::Listener listener;
};

std::vector<Entry> listeners;
int lastId = 0;
bool isTelling = false;
bool isConsoleOn = true;

// What a listener logs itself, as that the disk is full, only the console shows.
void TellListeners(Log::Level level, std::string_view line) {
    if (isTelling || listeners.empty()) return;
    isTelling = true;
    for (const Entry& entry : std::vector<Entry>(listeners)) {
        Errors::Guard("a listener of the log", [&] { entry.listener(level, line); });
    }
    isTelling = false;
}

}

void Log::Write(Level level, std::string_view line) {
    std::string masked;
    line = Mask(line, masked);
    if (isConsoleOn) {
        std::fwrite(line.data(), 1, line.size(), stderr);
        std::fputc('\n', stderr);
    }
    TellListeners(level, line);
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
