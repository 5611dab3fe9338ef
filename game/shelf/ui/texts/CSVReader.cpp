/*
 * Reads text with tabs between cells into rows, a grid or a dictionary, and prints a grid for the
 * log. Lines are split first, then cells, without regard to quotes: a tab or line break between
 * quotes still separates.
 */
#include "game/shelf/ui/texts/CSVReader.h"

#include "engine/text/Log.h"
#include "game/basics/StringExtensions.h"

#include <algorithm>

namespace {

// The parts are views into the text, which must outlive them. Empty parts are kept: "a,,b," split
// at commas gives "a", "", "b" and "", and an empty text gives one empty part.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (std::size_t at = 0; at <= text.size();) {
        const std::size_t end = std::min(text.find(separator, at), text.size());
        parts.push_back(text.substr(at, end - at));
        // After the last part this lies beyond the size, which ends the loop.
        at = end + 1;
    }
    return parts;
}

// A tab at the end of a line is an empty cell.
std::string_view WithoutReturn(std::string_view line) {
    return line.ends_with('\r') ? line.substr(0, line.size() - 1) : line;
}

}

std::vector<std::string> CSVReader::SplitCsvLine(std::string_view line) {
    std::vector<std::string> cells;
    for (const std::string_view cell : Split(WithoutReturn(line), '\t')) {
        StringExtensions::ReplaceAll(cells.emplace_back(cell), "\"\"", "\"");
    }
    return cells;
}

CSVReader::Grid CSVReader::SplitCsvGrid(std::string_view text) {
    const std::vector<std::string_view> lines = Split(text, '\n');
    // Starts with a single column, the spare one, and a spare row below the lines.
    Grid grid(1, std::vector<std::string>(lines.size() + 1));
    for (std::size_t row = 0; row < lines.size(); ++row) {
        std::vector<std::string> cells = SplitCsvLine(lines[row]);
        // Grows to the widest line so far plus the spare column. Two lines of three cells make 4
        // columns of 3 rows; shorter lines leave empty cells.
        if (cells.size() >= grid.size())
            grid.resize(cells.size() + 1, std::vector<std::string>(lines.size() + 1));
        for (std::size_t column = 0; column < cells.size(); ++column) {
            grid[column][row] = std::move(cells[column]);
        }
    }
    return grid;
}

std::map<std::string, std::string> CSVReader::SplitCsvDictionary(std::string_view text) {
    const std::vector<std::string_view> lines = Split(text, '\n');
    Log::Info("we have lines: {}", lines.size());
    std::map<std::string, std::string> dictionary;
    for (const std::string_view line : lines) {
        const std::vector<std::string> cells = SplitCsvLine(line);
        // Skips lines that lack a key or a value. If a key comes twice, emplace keeps the first
        // value.
        if (cells.size() > 1 && !cells[0].empty() && !cells[1].empty())
            dictionary.emplace(cells[0], cells[1]);
    }
    return dictionary;
}

std::string CSVReader::ReturnStr(const Grid& grid) {
    std::string text;
    // Leaves out the spare row and column, so the cells "a" and "b" print as "a|b|". The grid
    // needs at least one column.
    for (std::size_t row = 0; row + 1 < grid[0].size(); ++row) {
        for (std::size_t column = 0; column + 1 < grid.size(); ++column) text += grid[column][row] + '|';
        text += '\n';
    }
    return text;
}

void CSVReader::DebugOutputGrid(const Grid& grid) {
    Log::Info("{}", ReturnStr(grid));
}
