/*
 * Converts byte strings with zlib and libsodium: to gzip and back, to base64 and back, and to a
 * SHA-256 digest in hexadecimal. The two ways back take input that may be malformed and give
 * nothing for it. Each function works on its own and shares no state with the others.
 */
#include "engine/text/Bytes.h"

#include <algorithm>
#include <array>
#include <sodium.h>
#include <zlib.h>

namespace {

constexpr int gzipWindow = 15 + 16; // the largest window, with a gzip header

// The pointers of zlib are not const. Input is only read through them; where this is used for
// output, the view is of a buffer that may be written.
Bytef* At(std::string_view bytes) {
    return reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
}
const unsigned char* Of(std::string_view bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}

}

std::string Bytes::Gzip(std::string_view bytes) {
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindow, MAX_MEM_LEVEL, Z_DEFAULT_STRATEGY);
    // With room for the worst case, a single call with Z_FINISH below packs everything, and no
    // loop is needed.
    std::string packed(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = At(bytes);
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = At(packed);
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

std::optional<std::string> Bytes::Gunzip(std::string_view packed, std::size_t limit) {
    z_stream stream{};
    inflateInit2(&stream, gzipWindow);
    stream.next_in = At(packed);
    stream.avail_in = static_cast<uInt>(packed.size());

    std::string bytes;
    std::array<char, 16'384> part;
    int result = Z_OK;
    // The limit is checked after each part, so a small input that unpacks to very much is given up
    // at most one part beyond it. With a limit of 20,000 the loop stops at 32,768 bytes. Input
    // that breaks off makes inflate return an error once it gets no further, which ends the loop
    // too.
    while (result == Z_OK && bytes.size() <= limit) {
        stream.next_out = At({part.data(), part.size()});
        stream.avail_out = part.size();
        result = inflate(&stream, Z_NO_FLUSH);
        bytes.append(part.data(), part.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    // Exactly as many bytes as the limit are still accepted. What follows the end of the gzip
    // stream is ignored.
    if (result != Z_STREAM_END || bytes.size() > limit) return std::nullopt;
    return bytes;
}

std::string Bytes::ToBase64(std::string_view bytes) {
    // The length includes a closing zero: 5 bytes need 8 characters and 9 places.
    std::string text(sodium_base64_ENCODED_LEN(bytes.size(), sodium_base64_VARIANT_ORIGINAL), '\0');
    sodium_bin2base64(text.data(), text.size(), Of(bytes), bytes.size(), sodium_base64_VARIANT_ORIGINAL);
    text.pop_back(); // the closing zero
    return text;
}

std::optional<std::string> Bytes::FromBase64(std::string_view text) {
    // More than enough, as four characters give at most three bytes. The true size is set below.
    std::string bytes(text.size(), '\0');
    std::size_t size = 0;
    // The first null allows no characters to be skipped, such as line breaks; the second makes
    // anything behind the base64 an error.
    const int result = sodium_base642bin(At(bytes), bytes.size(), text.data(), text.size(), nullptr, &size,
                                         nullptr, sodium_base64_VARIANT_ORIGINAL);
    if (result != 0) return std::nullopt;
    bytes.resize(size);
    return bytes;
}

std::string Bytes::Sha256(std::string_view bytes) {
    std::array<unsigned char, crypto_hash_sha256_BYTES> digest;
    crypto_hash_sha256(digest.data(), Of(bytes), bytes.size());
    // Two digits for each of the 32 bytes and the closing zero, which is taken off again: 64
    // characters remain.
    std::string text(2 * digest.size() + 1, '\0');
    sodium_bin2hex(text.data(), text.size(), digest.data(), digest.size());
    text.pop_back();
    return text;
}
