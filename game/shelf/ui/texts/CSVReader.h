#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

// Tables as text: a line for each row, with tabs between its cells. Two quotes in a cell stand for one.
class CSVReader {
public:
    // By column, then by row. One more of each than the text has, empty.
    using Grid = std::vector<std::vector<std::string>>;

    static std::vector<std::string> SplitCsvLine(std::string_view line);
    static Grid SplitCsvGrid(std::string_view text);
    // The second cell of each row by its first.
    static std::map<std::string, std::string> SplitCsvDictionary(std::string_view text);

    static std::string ReturnStr(const Grid& grid);
    static void DebugOutputGrid(const Grid& grid);
};
