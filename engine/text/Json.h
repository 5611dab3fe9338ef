#pragma once
#include "engine/scene/Fields.h"

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

// A member of an object.
template<class T>
struct Named {
    std::string name;
    T value;
};

// A message of the server, a part of one, or a record that the game keeps.
//
//     const Json message = Json::Parse(text);
//     const std::int64_t chips = message["user"]["chips"].Whole();
//
// What is not there reads as missing, and so does all below it: no look-up fails. Members keep their order,
// and numbers the text they came with, so that a message is printed as it was read.
class Json {
public:
    enum class Kind : std::uint8_t { Missing, Null, Truth, Number, Text, List, Object };
    using Member = Named<Json>;

    Json() = default;
    Json(const Json& other);
    Json(Json&& other) noexcept;
    Json& operator=(const Json& other);
    Json& operator=(Json&& other) noexcept;
    ~Json();

    Json(std::nullptr_t);
    Json(std::same_as<bool> auto truth) : Json(Truthful{truth}) {}
    template<std::integral T>
        requires(!std::same_as<T, bool>)
    Json(T whole) : Json(Number{std::to_string(whole)}) {}
    Json(float fraction);
    Json(double fraction);
    Json(std::string text);
    Json(std::string_view text);
    Json(const char* text);
    static Json List();
    static Json Object();

    // Missing if the text is empty or not JSON; the log tells where it went wrong.
    static Json Parse(std::string_view text);
    // Without any white space, or with a line for each member.
    std::string Print(bool isIndented = false) const;

    Kind What() const { return static_cast<Kind>(value.index()); }
    bool IsMissing() const { return What() == Kind::Missing; }
    bool IsNull() const { return What() == Kind::Null; }
    bool IsText() const { return What() == Kind::Text; }
    bool IsNumber() const { return What() == Kind::Number; }
    bool IsList() const { return What() == Kind::List; }
    bool IsObject() const { return What() == Kind::Object; }

    // The fallback is for a value of another kind. A fraction read as a whole number loses what is behind the
    // point.
    bool Truth(bool fallback = false) const;
    std::int64_t Whole(std::int64_t fallback = 0) const;
    double Fraction(double fallback = 0) const;
    std::string Text(std::string_view fallback = {}) const;

    // The member of this name, the last one if there are several.
    const Json& operator[](std::string_view name) const;
    const Json& operator[](std::size_t index) const;
    const Json& Find(std::string_view name) const; // the same in any letter case
    bool Has(std::string_view name) const { return !(*this)[name].IsMissing(); }

    // Empty for anything but a list, or an object.
    const std::vector<Json>& Elements() const;
    const std::vector<Member>& Members() const;

    // Puts a member at the end, whatever others there are. A missing value becomes an object first.
    Json& Add(std::string_view name, Json member);
    // Replaces the member of this name, or adds it.
    Json& Set(std::string_view name, Json member);
    void Remove(std::string_view name);
    // Puts an element at the end. A missing value becomes a list first.
    Json& Add(Json element);

    // Anything with Fields, or a list of such records: all of its fields in their order, but for references
    // and actions.
    template<class Record>
    static Json From(const Record& record) {
        return FromField(FieldTypeOf<Record>(), &record);
    }
    template<class Record>
    static std::string Write(const Record& record) {
        return From(record).Print();
    }

    // Takes what has a field of its name, and leaves the other fields as they are. A member of a wrong kind
    // is left out, with a line in the log. False if this is no such record, or has
    // an element that is none.
    template<class Record>
    bool To(Record& record) const {
        return ToField(FieldTypeOf<Record>(), &record, Rigour::TakesWhatFits);
    }
    // False also if a member is of a wrong kind, with nothing in the log: for what a server says.
    template<class Record>
    bool ToStrictly(Record& record) const {
        return ToField(FieldTypeOf<Record>(), &record, Rigour::AllOrNothing);
    }
    // For what people write by hand: a member counts in any letter case, an enumeration by its name or its
    // number. False, and the record stays as it was, if anything in it cannot be.
    template<class Record>
    bool ToFreely(Record& record) const {
        Record written = record;
        const bool fits = ToField(FieldTypeOf<Record>(), &written, Rigour::AllAsWritten);
        if (fits) record = std::move(written);
        return fits;
    }
    template<class Record>
    static bool Read(std::string_view text, Record& record) {
        return Parse(text).To(record);
    }

private:
    template<class Writer>
    friend class JsonPrinter;
    friend class JsonReader;

    enum class Rigour : std::uint8_t { TakesWhatFits, AllOrNothing, AllAsWritten };
    struct Number {
        std::string text;
    };
    using Value = std::variant<std::monostate, std::nullptr_t, bool, Number, std::string, std::vector<Json>,
                               std::vector<Member>>; // in the order of Kind

    // In the source, so that not every file that speaks of messages builds all of this anew.
    struct Truthful {
        bool isTrue;
    };
    explicit Json(Truthful truth);
    explicit Json(Number number);
    explicit Json(Value value);

    std::optional<std::int64_t> FindWhole() const; // none if it is no number or too big

    static Json FromFraction(std::string text);
    static Json FromField(const FieldType& type, const void* field);
    bool ToField(const FieldType& type, void* field, Rigour rigour) const;
    bool ToList(const FieldType& type, void* list, Rigour rigour) const;

    Value value;
};
