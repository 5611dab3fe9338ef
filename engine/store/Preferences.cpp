/*
 * Reads single preferences from the StoredValues of StoreFile, which opens them on first use, and
 * hands changes on to them. A read is a look-up in memory; a change is tried in the file before
 * the call returns.
 */
#include "engine/store/Preferences.h"

#include "engine/store/StoreFile.h"

namespace {

// Null both for a missing key and for a value of another kind, as nothing is converted: after
// SetWhole("x", 3), Fraction("x", 0.5) gives 0.5.
template<class T>
const T* Find(std::string_view key) {
    const StoredValues::Value* value = StoreFile::Preferences().Find(key);
    return value ? std::get_if<T>(value) : nullptr;
}

}

std::int64_t Preferences::Whole(std::string_view key, std::int64_t fallback) {
    const auto* value = Find<std::int64_t>(key);
    return value ? *value : fallback;
}

double Preferences::Fraction(std::string_view key, double fallback) {
    const auto* value = Find<double>(key);
    return value ? *value : fallback;
}

std::string Preferences::Text(std::string_view key, std::string_view fallback) {
    const auto* value = Find<std::string>(key);
    return value ? *value : std::string(fallback);
}

void Preferences::SetWhole(std::string_view key, std::int64_t value) {
    StoreFile::Preferences().Set(key, value);
}
void Preferences::SetFraction(std::string_view key, double value) {
    StoreFile::Preferences().Set(key, value);
}
void Preferences::SetText(std::string_view key, std::string_view value) {
    StoreFile::Preferences().Set(key, std::string(value));
}

// True for a value of any kind, even where Text or Whole would give the fallback.
bool Preferences::Has(std::string_view key) {
    return StoreFile::Preferences().Find(key);
}
void Preferences::Remove(std::string_view key) {
    StoreFile::Preferences().Remove(key);
}
std::vector<std::string> Preferences::Keys() {
    return StoreFile::Preferences().Keys();
}
