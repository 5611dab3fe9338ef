/*
 * Packs files into one gzipped JSON object, the path as member name and the bytes as base64 text,
 * and reads them back. Unpacking gives all files or none: one text that is no base64 rejects the
 * package.
 */
#include "engine/store/Package.h"

#include "engine/text/Bytes.h"
#include "engine/text/Json.h"

namespace {

// Counts the JSON with its base64, which takes four characters for three bytes, so files of about
// 48 MB in all fit.
constexpr std::size_t largestPackage = 64 << 20; // unpacked

}

std::string Package::Pack(const std::vector<PackedFile>& files) {
    Json package = Json::Object();
    for (const PackedFile& file : files) package.Add(file.path, Bytes::ToBase64(file.bytes));
    return Bytes::Gzip(package.Print());
}

std::optional<std::vector<PackedFile>> Package::Unpack(std::string_view package) {
    const Json content = Json::Parse(Bytes::Gunzip(package, largestPackage).value_or(""));
    if (!content.IsObject()) return std::nullopt;
    std::vector<PackedFile> files;
    for (const auto& [path, text] : content.Members()) {
        const std::optional<std::string> bytes = Bytes::FromBase64(text.Text());
        if (!bytes) return std::nullopt;
        files.push_back({path, *bytes});
    }
    return files;
}
