#pragma once
#include "engine/draw/Bitmap.h"

#include <cstdint>
#include <filesystem>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <vector>

struct ZSTD_DCtx_s;

// The pixels of a sheet as the build leaves them for the game: the rows from the top, then the same in
// smaller sizes, each half of the one before, since making these takes longer than reading them. A few rows
// at a time are packed together, to a twentieth.
class SheetFile {
public:
    static constexpr int smallerSizes = 2;

    static std::string Pack(Bitmap sheet);
    static std::size_t BytesOf(glm::ivec2 sheet); // in all sizes together

    // The sheet has to have this size.
    SheetFile(const std::filesystem::path& file, glm::ivec2 sheet);
    ~SheetFile();
    SheetFile(const SheetFile&) = delete;
    SheetFile& operator=(const SheetFile&) = delete;

    // Else each piece is unpacked when it is asked for.
    void UnpackAll();
    bool IsUnpacked() const { return all != nullptr; }

    // Some rows, in the size that is so many times halved.
    struct Piece {
        int halvings;
        int firstRow;
        glm::ivec2 size;
        std::size_t Bytes() const { return std::size_t{4} * size.x * size.y; }
    };
    bool HasMore() const { return next < pieces.size(); }
    const Piece& Next() const { return pieces[next]; }
    // The next piece's, until the one after it is asked for. Clear ones if the file is missing or damaged.
    const std::uint8_t* TakePixels();
    bool IsDamaged() const { return isDamaged; }

private:
    struct GiveBack {
        std::size_t bytes;
        void operator()(std::uint8_t* pixels) const;
    };

    static std::vector<Piece> PiecesOf(glm::ivec2 sheet);
    void Unpack(const Piece& piece, std::uint8_t* to);

    const std::vector<Piece> pieces;
    std::size_t next = 0;
    std::string packed;
    std::size_t used = 0; // bytes of it
    bool isDamaged = false;
    const std::unique_ptr<ZSTD_DCtx_s, std::size_t (*)(ZSTD_DCtx_s*)> unpacker;
    std::vector<std::uint8_t> present; // the piece that was asked for last
    std::unique_ptr<std::uint8_t[], GiveBack> all;
    std::size_t taken = 0; // bytes of all
};
