#include "engine/draw/SheetFile.h"

#include "engine/store/Files.h"

#include <optional>
#include <stdexcept>
#include <zstd.h>

namespace {

constexpr int packing = 9; // beyond it the build takes longer for hardly anything

}

std::size_t SheetFile::BytesOf(glm::ivec2 size) {
    std::size_t bytes = 0;
    for (int halvings = 0; halvings <= smallerSizes; ++halvings) {
        bytes += std::size_t{4} * (size.x >> halvings) * (size.y >> halvings);
    }
    return bytes;
}

std::string SheetFile::Pack(Bitmap sheet) {
    std::string pixels;
    for (int halvings = 0; halvings <= smallerSizes; ++halvings) {
        if (halvings > 0) sheet = sheet.Half();
        pixels.append(sheet.bytes.begin(), sheet.bytes.end());
    }
    const std::unique_ptr<ZSTD_CCtx, std::size_t (*)(ZSTD_CCtx*)> packer(ZSTD_createCCtx(), &ZSTD_freeCCtx);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_compressionLevel, packing);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_checksumFlag, 1);
    std::string packed(ZSTD_compressBound(pixels.size()), '\0');
    const std::size_t size =
        ZSTD_compress2(packer.get(), packed.data(), packed.size(), pixels.data(), pixels.size());
    if (ZSTD_isError(size)) throw std::runtime_error(ZSTD_getErrorName(size));
    packed.resize(size);
    return packed;
}

SheetFile::Pixels SheetFile::Read(const std::filesystem::path& file, glm::ivec2 size) {
    const std::optional<std::string> packed = Files::Read(file);
    if (!packed) return nullptr;
    const std::size_t bytes = BytesOf(size);
    Pixels pixels(new std::uint8_t[bytes]);
    const bool isWhole = ZSTD_decompress(pixels.get(), bytes, packed->data(), packed->size()) == bytes;
    return isWhole ? std::move(pixels) : nullptr;
}
