#pragma once
#include "engine/text/Json.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What only the game on this device may read: sign-in tokens and keys, and the player's records. Each is one
// text under a name of its own, enciphered; the names are not secret. A record is kept as its JSON.
//
//     Secrets::SetText("token", token);
//     Secrets::Write("UserData", user);
//
// The key lies in a file that only its owner may read. What cannot be deciphered with it counts as absent.
namespace Secrets {

std::optional<std::string> Find(std::string_view name);
std::string Text(std::string_view name, std::string_view fallback = {});
void SetText(std::string_view name, std::string_view text);

bool Has(std::string_view name);
void Remove(std::string_view name);
std::vector<std::string> Names();

// False, with the record as it was, if there is none of this name.
template<class Record>
bool Read(std::string_view name, Record& record) {
    const std::optional<std::string> text = Find(name);
    return text && Json::Read(*text, record);
}
template<class Record>
void Write(std::string_view name, const Record& record) {
    SetText(name, Json::Write(record));
}

}
