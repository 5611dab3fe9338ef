/*
 * Picks rows out of the raw bytes of an SQLite file, without SQLite and without following its
 * tree. Pages goes through the file page by page, AddRows finds the cells on a page, Join collects
 * what a long row has in other pages, and ReadRow splits it into key, value and mark. The bytes
 * may be damaged, so places and lengths read from them are clipped to what is there.
 */
#include "engine/store/RemainingRows.h"

#include "engine/store/Files.h"

#include <algorithm>
#include <bit>
#include <optional>
#include <string_view>
#include <utility>

namespace {

constexpr std::size_t usualPageSize = 1024;

// How SQLite marks pages with rows of a table without numbers. Others lead to more of them.
constexpr int leaf = 0x0A;
constexpr int branch = 0x02;

// Reads on from a place, where the highest byte of a number comes first. There are zeros behind the end.
class Reader {
public:
    explicit Reader(std::string_view bytes) : rest(bytes) {}

    std::uint64_t Number(std::size_t length) {
        std::uint64_t number = 0;
        for (std::size_t i = 0; i < length; ++i) number = number << 8 | Byte();
        return number;
    }
    // Seven bits in each byte, as long as the highest is set. The ninth is whole.
    std::uint64_t ShortNumber() {
        // The bytes 0x82 0x2C give 2 * 128 + 44 = 300.
        std::uint64_t number = 0;
        for (int i = 0; i < 8; ++i) {
            const std::uint64_t byte = Byte();
            number = number << 7 | (byte & 0x7F);
            if (byte < 0x80) return number;
        }
        return number << 8 | Byte();
    }
    std::string_view Text(std::size_t length) {
        // Near the end this gives less than was asked for, so a damaged length cannot lead beyond
        // the bytes.
        const std::string_view text = rest.substr(0, length);
        rest.remove_prefix(text.size());
        return text;
    }
    std::size_t Left() const { return rest.size(); }

private:
    std::uint64_t Byte() {
        const std::string_view next = Text(1);
        return next.empty() ? 0 : static_cast<unsigned char>(next[0]);
    }

    std::string_view rest;
};

class Pages {
public:
    explicit Pages(std::string_view bytes) : bytes(bytes), pageSize(FindPageSize(bytes)) {}

    std::vector<RemainingRow> Rows() const {
        std::vector<RemainingRow> rows;
        // Pages are numbered from 1, and the first empty one lies behind the end of the file.
        // Pages to which no other leads are visited too, so a key may come up more than once.
        for (std::size_t number = 1; !Page(number).empty(); ++number) AddRows(Page(number), rows);
        return rows;
    }

private:
    static std::size_t FindPageSize(std::string_view bytes) {
        if (!bytes.starts_with("SQLite format 3")) return usualPageSize;
        // The header has the page size in two bytes at place 16. SQLite has no pages below 512
        // bytes, so a smaller number is not taken for a size.
        const std::size_t size = Reader(bytes.substr(16)).Number(2);
        return size < 512 ? usualPageSize : size;
    }

    std::string_view Page(std::size_t number) const {
        return bytes.substr(std::min((number - 1) * pageSize, bytes.size()), pageSize);
    }

    void AddRows(std::string_view page, std::vector<RemainingRow>& rows) const {
        Reader header(page);
        // An intact page 1 begins with the header of the file, so its first byte is an S and it is
        // passed over here.
        const std::uint64_t kind = header.Number(1);
        if (kind != leaf && kind != branch) return;
        // Behind the kind come two bytes for the first free block, the number of cells, three
        // bytes about the free space and, on a branch, four for the last page below it. Then
        // follow the places of the cells, two bytes each.
        header.Number(2);
        const std::uint64_t count = header.Number(2);
        header.Number(kind == leaf ? 3 : 7);
        for (std::uint64_t i = 0; i < count && header.Left() > 0; ++i) {
            // A place beyond the page gives an empty cell, which reads as zeros and yields no row.
            Reader cell(page.substr(std::min<std::size_t>(header.Number(2), page.size())));
            if (kind == branch) cell.Number(4); // the page before the row
            if (auto row = ReadRow(Join(cell))) rows.push_back(std::move(*row));
        }
    }

    // A long row goes on in pages of its own, each of which begins with the number of the next one.
    std::string Join(Reader cell) const {
        const std::size_t size = cell.ShortNumber();
        // SQLite's own limits for what a cell holds itself. With pages of 1024 bytes most is 230
        // and least 103: a row of 1200 bytes has 103 + 1097 % 1020 = 180 in the cell and 1020 in
        // one further page. For a row of 500 the same sum gives 500, more than most, so 103 stay
        // in the cell.
        const std::size_t most = (pageSize - 12) * 64 / 255 - 23;
        const std::size_t least = (pageSize - 12) * 32 / 255 - 23;
        if (size <= most) return std::string(cell.Text(size));
        // No row is longer than its file, so this size is damaged. The empty text has no key, and
        // ReadRow drops it.
        if (size > bytes.size()) return {};
        const std::size_t fitting = least + (size - least) % (pageSize - 4);
        std::string row(cell.Text(fitting <= most ? fitting : least));
        // The last page names 0 as the next. A number beyond the file gives an empty page, which
        // reads as 0 too, and the row stays short.
        for (std::size_t next = cell.Number(4); next != 0 && row.size() < size;) {
            Reader page(Page(next));
            next = page.Number(4);
            row += page.Text(size - row.size());
        }
        return row;
    }

    // First the kinds of the columns, then what is in them.
    static std::optional<RemainingRow> ReadRow(std::string_view row) {
        Reader kinds(row);
        const std::size_t size = kinds.ShortNumber();
        // The size counts its own bytes as well, so the contents start that far from the beginning
        // of the row.
        Reader columns(row.substr(std::min(size, row.size())));
        const std::uint64_t key = kinds.ShortNumber();
        const std::uint64_t value = kinds.ShortNumber();
        const std::uint64_t mark = kinds.ShortNumber();
        if (!IsText(key) || !IsText(mark)) return std::nullopt;
        RemainingRow found;
        // The contents lie one behind the other without separators, so they have to be read in the
        // order of the columns.
        found.key = columns.Text(TextSize(key));
        found.value = ReadValue(value, columns);
        found.mark = columns.Text(TextSize(mark));
        return found;
    }

    // Texts have the odd kinds from 13 on: 23 is one of (23 - 13) / 2 = 5 bytes.
    static bool IsText(std::uint64_t kind) { return kind >= 13 && kind % 2 == 1; }
    static std::size_t TextSize(std::uint64_t kind) { return (kind - 13) / 2; }

    static StoredValues::Value ReadValue(std::uint64_t kind, Reader& columns) {
        // The bytes of the whole numbers of kinds 1 to 6. Kinds 8 and 9 are the numbers 0 and 1
        // themselves and take no bytes.
        constexpr std::size_t sizes[] = {0, 1, 2, 3, 4, 6, 8};
        if (IsText(kind)) return std::string(columns.Text(TextSize(kind)));
        if (kind == 7) return std::bit_cast<double>(columns.Number(8));
        if (kind == 8 || kind == 9) return static_cast<std::int64_t>(kind - 8);
        if (kind == 0 || kind >= std::size(sizes)) return std::string();
        // A single byte 0xFF goes up by 56 bits and comes down as -1, not as 255.
        const std::size_t unused = 64 - 8 * sizes[kind]; // so that the sign is kept
        return static_cast<std::int64_t>(columns.Number(sizes[kind]) << unused) >> unused;
    }

    const std::string_view bytes;
    const std::size_t pageSize;
};

}

std::vector<RemainingRow> FindRemainingRows(const std::filesystem::path& file) {
    // Pages only views the bytes. They live until the end of this statement, and the rows have
    // copies of their own.
    return Pages(Files::Read(file).value_or("")).Rows();
}
