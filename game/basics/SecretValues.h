#pragma once
#include "engine/store/Secrets.h"

#include <string>
#include <string_view>
#include <utility>

// Values by key that only the game on this device may read, kept together under one name: a record, or what a
// rule has to remember. They are read when this is made. Changes are kept by Save, all at once.
class SecretValues {
public:
    explicit SecretValues(std::string_view name);

    // Numbers, truth values, texts, records, and lists of them. The fallback is for what is not there.
    template<class T>
    T Get(std::string_view key, T fallback = {}) const {
        values[key].To(fallback);
        return fallback;
    }
    template<class T>
    void Set(std::string_view key, const T& value) {
        values.Set(key, Json::From(value));
    }
    // Changes and saves.
    template<class T>
    void Keep(std::string_view key, const T& value) {
        Set(key, value);
        Save();
    }
    bool Has(std::string_view key) const { return values.Has(key); }
    void Remove(std::string_view key) { values.Remove(key); }
    void RemoveAll() { values = Json::Object(); }

    // All fields of a record, each under its name. Those that are not there stay as they are.
    template<class Record>
    void Read(Record& record) const {
        values.To(record);
    }
    template<class Record>
    void Write(const Record& record) {
        const Json fields = Json::From(record);
        for (const Json::Member& field : fields.Members()) values.Set(field.name, field.value);
    }

    void Save() const;

private:
    std::string name;
    Json values;
};
