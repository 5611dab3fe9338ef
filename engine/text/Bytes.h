#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

// Bytes packed, written as text, and told apart by a digest.
namespace Bytes {

std::string Gzip(std::string_view bytes);
// Nothing if these are no gzip bytes, or if more than the limit would come out.
std::optional<std::string> Gunzip(std::string_view packed, std::size_t limit);

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

// The digest as 64 digits.
std::string Sha256(std::string_view bytes);

}
