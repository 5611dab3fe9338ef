/*
 * Cuts a sheet and its smaller sizes into pieces of some rows and packs each as a zstd frame of
 * its own, one after the other with no table of contents. The game works out the same list of
 * pieces from the sheet's size and reads the frames in that order. So PiecesOf is a part of the
 * format that both sides share: a file packed with another piece size or order no longer fits.
 */
#include "engine/draw/SheetFile.h"

#include "engine/store/Files.h"

#include <algorithm>
#include <new>
#include <stdexcept>
#include <sys/mman.h>
#include <utility>
#include <zstd.h>

namespace {

constexpr int packing = 9; // beyond it the build takes longer for hardly anything
constexpr int pieceBytes = 1 << 18;

}

// --- In the build

std::vector<SheetFile::Piece> SheetFile::PiecesOf(glm::ivec2 sheet) {
    std::vector<Piece> pieces;
    for (int halvings = 0; halvings <= smallerSizes; ++halvings) {
        const glm::ivec2 size = sheet >> halvings;
        // A sheet 2048 wide has 8192 bytes a row, so 32 rows make a piece; 1000 rows give 31 such
        // pieces and one of 8. The sheet has to be at least 4 wide, or a halved width of 0 would
        // be divided by here.
        const int rows = std::max(1, pieceBytes / (4 * size.x));
        for (int row = 0; row < size.y; row += rows) {
            pieces.push_back({halvings, row, {size.x, std::min(rows, size.y - row)}});
        }
    }
    return pieces;
}

std::size_t SheetFile::BytesOf(glm::ivec2 sheet) {
    std::size_t bytes = 0;
    for (int halvings = 0; halvings <= smallerSizes; ++halvings) {
        bytes += Piece{halvings, 0, sheet >> halvings}.Bytes();
    }
    return bytes;
}

std::string SheetFile::Pack(Bitmap sheet) {
    const std::unique_ptr<ZSTD_CCtx, std::size_t (*)(ZSTD_CCtx*)> packer(ZSTD_createCCtx(), &ZSTD_freeCCtx);
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_compressionLevel, packing);
    // Lets Unpack notice changed bytes that would still unpack.
    ZSTD_CCtx_setParameter(packer.get(), ZSTD_c_checksumFlag, 1);
    std::string packed;
    int halvings = 0;
    for (const Piece& piece : PiecesOf(sheet.size)) {
        // Pieces of one size stand together, so this halves once at each change of size.
        if (piece.halvings > std::exchange(halvings, piece.halvings)) sheet = sheet.Half();
        const std::size_t before = packed.size(), room = ZSTD_compressBound(piece.Bytes());
        packed.resize(before + room);
        const std::size_t size = ZSTD_compress2(packer.get(), packed.data() + before, room,
                                                sheet.At(0, piece.firstRow), piece.Bytes());
        if (ZSTD_isError(size)) throw std::runtime_error(ZSTD_getErrorName(size));
        packed.resize(before + size);
    }
    return packed;
}

// --- In the game

SheetFile::SheetFile(const std::filesystem::path& file, glm::ivec2 sheet)
    : pieces(PiecesOf(sheet)),
      packed(Files::Read(file).value_or("")),
      unpacker(ZSTD_createDCtx(), &ZSTD_freeDCtx) {}

SheetFile::~SheetFile() = default;

void SheetFile::Unpack(const Piece& piece, std::uint8_t* to) {
    const std::size_t size = ZSTD_findFrameCompressedSize(packed.data() + used, packed.size() - used);
    // An error code is a huge number, so comparing with the piece's bytes finds failures and wrong
    // lengths alike.
    isDamaged |= ZSTD_isError(size) || ZSTD_decompressDCtx(unpacker.get(), to, piece.Bytes(),
                                                           packed.data() + used, size) != piece.Bytes();
    // Once damaged it stays so: used no longer moves, and each later piece is cleared too.
    if (isDamaged) {
        std::fill_n(to, piece.Bytes(), 0);
    } else {
        used += size;
    }
}

// These are many megabytes for a moment. The system has them back at once, or they would count as the game's
// for ever.
void SheetFile::UnpackAll() {
    // Has to come before the first TakePixels, since it begins with the first piece while the
    // packed bytes go on from where used is.
    std::size_t bytes = 0;
    for (const Piece& piece : pieces) bytes += piece.Bytes();
    void* memory = mmap(nullptr, bytes, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED) throw std::bad_alloc();
    all = {static_cast<std::uint8_t*>(memory), {bytes}};
    std::uint8_t* to = all.get();
    for (const Piece& piece : pieces) {
        Unpack(piece, to);
        to += piece.Bytes();
    }
}

void SheetFile::GiveBack::operator()(std::uint8_t* pixels) const {
    munmap(pixels, bytes);
}

const std::uint8_t* SheetFile::TakePixels() {
    const Piece& piece = pieces[next++];
    if (all) return all.get() + std::exchange(taken, taken + piece.Bytes());
    present.resize(std::max(present.size(), piece.Bytes()));
    Unpack(piece, present.data());
    return present.data();
}
