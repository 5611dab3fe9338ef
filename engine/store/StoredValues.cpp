/*
 * Holds a table of keys and values in a map and carries changes over to SQLite. Open makes the
 * table or adds what it lacks, loads the rows, checks their marks and prepares the two statements
 * that Write uses from then on. Set and Remove change the map first and then go through Keep to
 * Write. Keys whose write failed wait in unkept until KeepRest gets them into the file. Reading
 * uses the map alone.
 */
#include "engine/store/StoredValues.h"

#include "engine/store/DatabaseFile.h"

#include <cmath>
#include <fmt/format.h>
#include <ranges>
#include <sqlite3.h>
#include <zlib.h>

namespace {

// The text is asked for before its length, since that call may convert the value and change the
// number of bytes. The view holds until the next step of the statement.
std::string_view TextAt(sqlite3_stmt* row, int column) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
    return {text, static_cast<std::size_t>(sqlite3_column_bytes(row, column))};
}

// What is neither a whole number nor a fraction comes back as text, and nothing as an empty one.
StoredValues::Value ValueAt(sqlite3_stmt* row, int column) {
    switch (sqlite3_column_type(row, column)) {
    case SQLITE_INTEGER: return sqlite3_column_int64(row, column);
    case SQLITE_FLOAT: return sqlite3_column_double(row, column);
    default: return std::string(TextAt(row, column));
    }
}

std::string_view BytesOf(const std::string& text) {
    return text;
}
// The view points at the number itself, which has to outlive it.
template<class Number>
std::string_view BytesOf(const Number& number) {
    return {reinterpret_cast<const char*>(&number), sizeof(number)};
}

// SQLITE_STATIC makes no copy: the text has to stay in place until the statement has run.
void Bind(sqlite3_stmt* statement, int place, std::string_view text) {
    sqlite3_bind_text64(statement, place, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8);
}
void Bind(sqlite3_stmt* statement, int place, std::int64_t number) {
    sqlite3_bind_int64(statement, place, number);
}
void Bind(sqlite3_stmt* statement, int place, double number) {
    sqlite3_bind_double(statement, place, number);
}

}

// Damage gets a type of its own, so that whoever opens the file can have it mended; other errors
// are no reason for that.
void CheckFile(sqlite3* file, int result) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) throw DamagedFile(sqlite3_errmsg(file));
    throw std::runtime_error(sqlite3_errmsg(file));
}

void StoredValues::Finalize::operator()(sqlite3_stmt* statement) const {
    sqlite3_finalize(statement);
}

StoredValues::Statement StoredValues::Prepare(sqlite3* file, const std::string& command) {
    sqlite3_stmt* statement = nullptr;
    CheckFile(file,
              sqlite3_prepare_v3(file, command.c_str(), -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr));
    return Statement(statement);
}

std::string StoredValues::Mark(std::string_view table, std::string_view key, const Value& value) {
    const auto* number = std::get_if<double>(&value);
    // It is read back as an empty text, so it needs the mark of one, or the next Open would take
    // the row for damaged.
    if (number && std::isnan(*number)) return Mark(table, key, std::string()); // SQLite keeps it as nothing
    // The sum starts with the kind of the value: the whole number 0 and the fraction 0.0 are the
    // same eight zero bytes, yet get different marks.
    uLong sum = value.index();
    for (const std::string_view part : {key, std::visit([](const auto& v) { return BytesOf(v); }, value)}) {
        sum = crc32_z(sum, reinterpret_cast<const Bytef*>(part.data()), part.size());
    }
    return fmt::format("{} {:x}", table, sum);
}

void StoredValues::Open(const DatabaseFile& newFile, const std::string& newTable) {
    file = &newFile;
    table = newTable;
    sqlite3* handle = file->Handle();
    // Comes before the rows are read, because an older table has no column for the mark yet.
    MakeTable(handle);
    bool areAllMarked = true;
    const Statement rows = Prepare(handle, "SELECT key, value, mark FROM " + table);
    int code = SQLITE_OK;
    while ((code = sqlite3_step(rows.get())) == SQLITE_ROW) {
        const std::string_view key = TextAt(rows.get(), 0);
        const Value& value = values[std::string(key)] = ValueAt(rows.get(), 1);
        const bool isMarked = sqlite3_column_type(rows.get(), 2) != SQLITE_NULL;
        areAllMarked &= isMarked;
        // A row without a mark is taken as it is and gets one below. A mark that does not fit
        // gives up the whole opening, with the values read so far still in the map.
        if (isMarked && TextAt(rows.get(), 2) != Mark(table, key, value)) {
            throw DamagedFile("a value is not what was kept");
        }
    }
    // The loop also ends on an error, and a table read halfway must not pass for a whole one.
    CheckFile(handle, code);
    // A key that is present has to be updated and not replaced: the trigger counts inserted rows,
    // and a replaced one would be counted again.
    set = Prepare(handle, "INSERT INTO " + table +
                              " VALUES (?, ?, ?) ON CONFLICT (key) DO UPDATE SET value = excluded.value, "
                              "mark = excluded.mark");
    remove = Prepare(handle, "DELETE FROM " + table + " WHERE key = ?");
    if (!areAllMarked) MarkOldRows();
}

void StoredValues::MakeTable(sqlite3* handle) const {
    // The triggers keep the number of rows in counts, within the same change as the row itself.
    // Two new keys, one overwritten and one removed leave 1 there.
    constexpr std::string_view commands =
        "CREATE TABLE IF NOT EXISTS counts (key TEXT PRIMARY KEY, value, mark) WITHOUT ROWID;"
        "CREATE TABLE IF NOT EXISTS {0} (key TEXT PRIMARY KEY, value, mark) WITHOUT ROWID;"
        "CREATE TRIGGER IF NOT EXISTS {0}Come AFTER INSERT ON {0} BEGIN"
        " INSERT INTO counts VALUES ('{0}', 1, '{1}') ON CONFLICT (key) DO UPDATE SET value = value + 1; END;"
        "CREATE TRIGGER IF NOT EXISTS {0}Go AFTER DELETE ON {0} BEGIN"
        " UPDATE counts SET value = value - 1 WHERE key = '{0}'; END;";
    const std::string make = fmt::format(commands, table, markOfCounts);
    CheckFile(handle, sqlite3_exec(handle, make.c_str(), nullptr, nullptr, nullptr));

    const Statement column =
        Prepare(handle, fmt::format("SELECT * FROM pragma_table_info('{}') WHERE name = 'mark'", table));
    // A table just made has the column already. An older one gets it here, and its rows are
    // counted once, as they came before there was a trigger.
    if (sqlite3_step(column.get()) == SQLITE_ROW) return;
    const std::string add = fmt::format("ALTER TABLE {0} ADD COLUMN mark;"
                                        "REPLACE INTO counts SELECT '{0}', count(*), '{1}' FROM {0};",
                                        table, markOfCounts);
    CheckFile(handle, sqlite3_exec(handle, add.c_str(), nullptr, nullptr, nullptr));
}

// Those of an earlier game, which gave them none.
void StoredValues::MarkOldRows() {
    const DatabaseFile::Together together(*file);
    // Set writes each row again, now with its mark. The loop goes over a copy because Set assigns
    // to values.
    for (const auto& [key, value] : Values(values)) Set(key, value);
}

std::vector<std::string> StoredValues::Keys() const {
    const auto keys = std::views::keys(values);
    return {keys.begin(), keys.end()};
}

const StoredValues::Value* StoredValues::Find(std::string_view key) const {
    const auto found = values.find(key);
    return found == values.end() ? nullptr : &found->second;
}

void StoredValues::Set(std::string_view key, Value value) {
    const auto present = values.insert_or_assign(std::string(key), std::move(value)).first;
    // Key and value are passed on from the map, where they stay in place while they are bound to
    // the statement.
    Keep(present->first, &present->second);
}

void StoredValues::Remove(std::string_view key) {
    const auto found = values.find(key);
    if (found == values.end()) return;
    values.erase(found);
    Keep(key, nullptr);
}

// --- In the file

void StoredValues::Keep(std::string_view key, const Value* value) {
    // A write that succeeds shows that there may be room again, so the waiting keys are tried too.
    Write(key, value) ? KeepRest() : void(unkept.emplace(key));
}

void StoredValues::KeepRest() {
    // Only keys wait, not values, so what is written is the present state: after failed changes to
    // 1 and then 2, one write of 2 is enough. For a key removed meanwhile Find gives null, and its
    // row goes.
    std::erase_if(unkept, [this](const std::string& key) { return Write(key, Find(key)); });
}

// Without a value its row goes.
bool StoredValues::Write(std::string_view key, const Value* value) const {
    if (!set) return true; // there is no file
    sqlite3_stmt* change = value ? set.get() : remove.get();
    Bind(change, 1, key);
    // Declared out here because it is bound without a copy and has to live until the step below.
    std::string mark;
    if (value) {
        std::visit([=](const auto& part) { Bind(change, 2, part); }, *value);
        mark = Mark(table, key, *value);
        Bind(change, 3, mark);
    }
    const bool isKept = file->CheckKept(sqlite3_step(change));
    // Without this the statement could not be bound again for the next change. It comes after
    // CheckKept, which is to see the outcome of the step first.
    sqlite3_reset(change);
    return isKept;
}
