#pragma once
#include <string>
#include <string_view>

// Texts that nobody can guess: tokens, keys, and the ids of accounts and tables.
namespace Secret {

std::string New();
// By which the same text is known again, without giving it away.
std::string FingerprintOf(std::string_view text);

}
