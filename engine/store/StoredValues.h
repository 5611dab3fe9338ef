#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <set>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

class DatabaseFile;
struct sqlite3;
struct sqlite3_stmt;

// Thrown while the file is opened.
struct DamagedFile : std::runtime_error {
    using runtime_error::runtime_error;
};
void CheckFile(sqlite3* file, int result);

// Values by key, in a table of the file where the game keeps its preferences and its secrets. Each is held in
// memory too, so that reading costs a look-up. A change that has returned survives a kill of the process.
//
// Each row has a mark that tells whose it is, and whether it is whole: so it can be found again if the file
// is damaged. The table "counts" tells how many there were.
class StoredValues {
public:
    using Value = std::variant<std::int64_t, double, std::string>;

    static std::string Mark(std::string_view table, std::string_view key, const Value& value);
    static constexpr std::string_view markOfCounts = "count";

    using Values = std::map<std::string, Value, std::less<>>;

    const Values& All() const { return values; }
    std::vector<std::string> Keys() const;
    // Null if there is none.
    const Value* Find(std::string_view key) const;
    void Set(std::string_view key, Value value);
    void Remove(std::string_view key);

    // What could not be kept is held in memory alone until there is room for it. This tries again, and so
    // does each change that can be kept.
    void KeepRest();

    // Without a file the values live as long as the process. It has to stay where it is as long as they do.
    void Open(const DatabaseFile& file, const std::string& table);

private:
    struct Finalize {
        void operator()(sqlite3_stmt* statement) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Finalize>;

    static Statement Prepare(sqlite3* file, const std::string& command);
    void MakeTable(sqlite3* handle) const;
    void MarkOldRows();
    void Keep(std::string_view key, const Value* value);
    bool Write(std::string_view key, const Value* value) const;

    Values values;
    std::set<std::string, std::less<>> unkept; // the keys of which the file does not know the present value
    std::string table;
    const DatabaseFile* file = nullptr;
    Statement set;
    Statement remove;
};
