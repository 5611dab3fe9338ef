/*
 * Makes random ids and fingerprints of texts with libsodium, both as 32 hexadecimal digits for 16
 * bytes.
 */
#include "server/Secret.h"

#include <array>
#include <sodium.h>

namespace {

template<std::size_t size>
std::string Print(const std::array<unsigned char, size>& bytes) {
    // sodium_bin2hex also writes a closing zero: 16 bytes need room for 33 characters, of which 32
    // stay.
    std::string text(2 * size + 1, '\0');
    sodium_bin2hex(text.data(), text.size(), bytes.data(), size);
    text.pop_back();
    return text;
}

}

std::string Secret::New() {
    std::array<unsigned char, 16> bytes;
    randombytes_buf(bytes.data(), bytes.size());
    return Print(bytes);
}

std::string Secret::FingerprintOf(std::string_view text) {
    std::array<unsigned char, 16> bytes;
    crypto_generichash(bytes.data(), bytes.size(), reinterpret_cast<const unsigned char*>(text.data()),
                       text.size(), nullptr, 0);
    return Print(bytes);
}
