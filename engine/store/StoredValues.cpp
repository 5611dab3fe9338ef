#include "engine/store/StoredValues.h"

#include "engine/store/DatabaseFile.h"

#include <sqlite3.h>

namespace {

std::string_view TextAt(sqlite3_stmt* row, int column) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
    return {text, static_cast<std::size_t>(sqlite3_column_bytes(row, column))};
}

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

void StoredValues::Run(const Statement& change) const {
    if (!change) return;
    file->CheckKept(sqlite3_step(change.get()));
    sqlite3_reset(change.get());
}

void StoredValues::Open(const DatabaseFile& newFile, const std::string& table) {
    file = &newFile;
    sqlite3* handle = file->Handle();
    const std::string make =
        "CREATE TABLE IF NOT EXISTS " + table + " (key TEXT PRIMARY KEY, value) WITHOUT ROWID";
    CheckFile(handle, sqlite3_exec(handle, make.c_str(), nullptr, nullptr, nullptr));
    const Statement rows = Prepare(handle, "SELECT key, value FROM " + table);
    int code = SQLITE_OK;
    while ((code = sqlite3_step(rows.get())) == SQLITE_ROW) {
        Value& value = values[std::string(TextAt(rows.get(), 0))];
        switch (sqlite3_column_type(rows.get(), 1)) {
        case SQLITE_INTEGER: value = sqlite3_column_int64(rows.get(), 1); break;
        case SQLITE_FLOAT: value = sqlite3_column_double(rows.get(), 1); break;
        default: value = std::string(TextAt(rows.get(), 1));
        }
    }
    CheckFile(handle, code);
    set = Prepare(handle, "REPLACE INTO " + table + " VALUES (?, ?)");
    remove = Prepare(handle, "DELETE FROM " + table + " WHERE key = ?");
    removeAll = Prepare(handle, "DELETE FROM " + table);
}

const StoredValues::Value* StoredValues::Find(std::string_view key) const {
    const auto found = values.find(key);
    return found == values.end() ? nullptr : &found->second;
}

void StoredValues::Set(std::string_view key, Value value) {
    const auto kept = values.insert_or_assign(std::string(key), std::move(value)).first;
    Bind(set.get(), 1, kept->first);
    std::visit([this](const auto& part) { Bind(set.get(), 2, part); }, kept->second);
    Run(set);
}

void StoredValues::Remove(std::string_view key) {
    const auto found = values.find(key);
    if (found == values.end()) return;
    values.erase(found);
    Bind(remove.get(), 1, key);
    Run(remove);
}

void StoredValues::RemoveAll() {
    values.clear();
    Run(removeAll);
}
