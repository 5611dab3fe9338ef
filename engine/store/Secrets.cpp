/*
 * Enciphers texts with libsodium's secretbox under the key of StoreFile and keeps them as base64
 * among its secrets. Find undoes this, and Text and Has read through it. A value that cannot be
 * deciphered is removed at once, so even a call of Has can change the store.
 */
#include "engine/store/Secrets.h"

#include "engine/store/StoreFile.h"
#include "engine/text/Bytes.h"
#include "engine/text/Log.h"

#include <sodium.h>

namespace {

constexpr std::size_t nonceSize = crypto_secretbox_NONCEBYTES;
// The nonce takes 24 bytes and the authentication tag 16: a text of 5 bytes becomes 45, which are
// 60 characters of base64.
constexpr std::size_t overhead = nonceSize + crypto_secretbox_MACBYTES;

unsigned char* At(std::string& bytes) {
    return reinterpret_cast<unsigned char*>(bytes.data());
}
const unsigned char* At(std::string_view bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}

// A nonce of its own, then the enciphered text.
std::string Encipher(std::string_view text) {
    std::string bytes(overhead + text.size(), '\0');
    // A nonce must not serve twice under one key. It is drawn anew for each write, so the same
    // text looks different each time it is kept.
    randombytes_buf(bytes.data(), nonceSize);
    crypto_secretbox_easy(At(bytes) + nonceSize, At(text), text.size(), At(bytes),
                          At(std::string_view(StoreFile::Key())));
    return Bytes::ToBase64(bytes);
}

std::optional<std::string> Decipher(std::string_view kept) {
    const std::optional<std::string> bytes = Bytes::FromBase64(kept);
    // Fewer bytes cannot hold nonce and tag, and the subtraction below would wrap around to a huge
    // size.
    if (!bytes || bytes->size() < overhead) return std::nullopt;
    std::string text(bytes->size() - overhead, '\0');
    const unsigned char* nonce = At(std::string_view(*bytes));
    const int result = crypto_secretbox_open_easy(At(text), nonce + nonceSize, bytes->size() - nonceSize,
                                                  nonce, At(std::string_view(StoreFile::Key())));
    // The tag does not fit, because the key is another one or the bytes were changed.
    if (result != 0) return std::nullopt;
    return text;
}

}

std::optional<std::string> Secrets::Find(std::string_view name) {
    const StoredValues::Value* kept = StoreFile::Secrets().Find(name);
    if (!kept) return std::nullopt;
    const std::string* enciphered = std::get_if<std::string>(kept);
    // The text is a copy of its own: Remove below erases the value to which kept and enciphered
    // point.
    std::optional<std::string> text = enciphered ? Decipher(*enciphered) : std::nullopt;
    if (!text) {
        Log::Warning("The secret \"{}\" cannot be deciphered and is dropped.", name);
        StoreFile::Secrets().Remove(name);
    }
    return text;
}

std::string Secrets::Text(std::string_view name, std::string_view fallback) {
    return Find(name).value_or(std::string(fallback));
}

void Secrets::SetText(std::string_view name, std::string_view text) {
    StoreFile::Secrets().Set(name, Encipher(text));
}

bool Secrets::Has(std::string_view name) {
    return Find(name).has_value();
}
void Secrets::Remove(std::string_view name) {
    StoreFile::Secrets().Remove(name);
}
// Nothing is deciphered here, so a name may be listed that Find then drops.
std::vector<std::string> Secrets::Names() {
    return StoreFile::Secrets().Keys();
}
