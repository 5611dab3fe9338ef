/*
 * Turns text into Json values and back, and answers look-ups in them. To parse, RapidJSON reports
 * the pieces of the text to JsonReader, which builds one tree under its root; if the text fails
 * midway, what was built is dropped and the result is missing. Printing walks the tree and hands
 * its parts to a RapidJSON writer. Look-ups give references, either into the tree or to one shared
 * missing value, so they can be chained without a check. Numbers are kept as text and converted
 * when somebody asks for their value.
 */
#include "engine/text/Json.h"

#include "engine/text/Log.h"
#include "engine/text/Names.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <stdexcept>
#include <utility>

#define RAPIDJSON_ASSERT_THROWS
// Must stand before the RapidJSON headers, which bring their own assert if there is none yet. With
// this one a broken condition throws instead of ending the program.
#define RAPIDJSON_ASSERT(condition) ((condition) ? void() : throw std::logic_error("JSON: " #condition))
// Its empty stack is a null pointer, to which it adds.
#pragma clang attribute push(__attribute__((no_sanitize("pointer-overflow"))), apply_to = function)
#include <rapidjson/encodedstream.h>
#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>
#include <rapidjson/writer.h>
#pragma clang attribute pop

namespace {

constexpr std::size_t deepest = 100;
constexpr std::size_t shownInLog = 60;

// Failed look-ups return a reference to this one, so it must never be written to. It is
// initialized at compile time, so that look-ups from the constructors of other globals find it
// ready.
constinit const Json missing;

// Searches from the end, so that of {"a":1,"a":2} the 2 is found.
template<class Condition>
const Json& FindLast(const std::vector<Json::Member>& members, Condition isMeant) {
    const auto found = std::find_if(members.rbegin(), members.rend(), isMeant);
    return found == members.rend() ? missing : found->value;
}

// Whether a UTF-16 half with one of these third digits stands here: \ud83d.
bool IsHalf(std::string_view text, std::size_t at, std::string_view thirdDigits) {
    const std::string_view half = text.substr(std::min(at, text.size()), 6);
    // Near the end of the text fewer than 6 characters are left, so the size is checked before
    // half[3] is read.
    return half.size() == 6 && (half.starts_with("\\ud") || half.starts_with("\\uD")) &&
           thirdDigits.find(half[3]) != thirdDigits.npos;
}

// Servers cut long names in the middle of an emoji and send the half that is left.
std::string WithoutHalfEmojis(std::string text) {
    constexpr std::string_view first = "89abAB";
    constexpr std::string_view second = "cdefCDEF";
    for (std::size_t at = text.find('\\'); at < text.size(); at = text.find('\\', at)) {
        if (IsHalf(text, at, first) && IsHalf(text, at + 6, second)) {
            at += 12;
        } else if (IsHalf(text, at, first) || IsHalf(text, at, second)) {
            // The replacement has 6 characters like the half, so the place that Parse logs still
            // fits the text that came in.
            text.replace(at, 6, "\\ufffd");
            at += 6;
        } else {
            at += 2;
        }
    }
    return text;
}

template<class T>
std::optional<T> ReadNumber(const std::string& text) {
    T number{};
    const char* end = text.data() + text.size();
    const auto [at, error] = std::from_chars(text.data(), end, number);
    // The whole text must be used up: 12.5 read as a whole number stops at the point and gives
    // nothing, and so does a number too big for T.
    if (error != std::errc() || at != end) return std::nullopt;
    return number;
}

}

// Builds the value while the parser walks through the text.
class JsonReader : public rapidjson::BaseReaderHandler<rapidjson::UTF8<>, JsonReader> {
public:
    // The handlers return true to let the parser go on. False, which comes from Open alone, stops
    // it with a termination error.
    bool Null() { return Put(Json(nullptr)); }
    bool Bool(bool truth) { return Put(Json(truth)); }
    // The parser calls this for numbers because of kParseNumbersAsStringsFlag, so no digit is lost
    // in a conversion.
    bool RawNumber(const char* text, unsigned length, bool) {
        return Put(Json(Json::Value(Json::Number{std::string(text, length)})));
    }
    bool String(const char* text, unsigned length, bool) { return Put(Json(std::string(text, length))); }
    bool Key(const char* name, unsigned length, bool) {
        // The value is missing for now. Next finds this last member again, and Put or Open fills
        // it.
        MembersOf(*open.back()).push_back({std::string(name, length), Json()});
        return true;
    }
    bool StartObject() { return Open(Json::Object()); }
    bool EndObject(unsigned) { return Close(); }
    bool StartArray() { return Open(Json::List()); }
    bool EndArray(unsigned) { return Close(); }

    // What was read, or missing if the text is not JSON.
    static Json Read(std::string_view text, rapidjson::ParseResult& result) {
        // Reads by length, so the text needs no zero at its end. The stream around it skips a
        // UTF-8 byte order mark.
        rapidjson::MemoryStream bytes(text.data(), text.size());
        rapidjson::EncodedInputStream<rapidjson::UTF8<>, rapidjson::MemoryStream> stream(bytes);
        JsonReader reader;
        result = rapidjson::Reader().Parse<flags>(stream, reader);
        return result ? std::move(reader.root) : Json();
    }

private:
    // The iterative parser does not recurse, but printing, copying and destroying the tree do. The
    // limit in Open bounds those for whatever was parsed.
    static constexpr unsigned flags = rapidjson::kParseIterativeFlag | rapidjson::kParseNumbersAsStringsFlag;

    static std::vector<Json::Member>& MembersOf(Json& object) {
        return std::get<std::vector<Json::Member>>(object.value);
    }

    // Where the next value belongs. Only the innermost open value grows, so the pointers to it stay good.
    Json& Next() {
        if (open.empty()) return root;
        if (open.back()->IsObject()) return MembersOf(*open.back()).back().value;
        return std::get<std::vector<Json>>(open.back()->value).emplace_back();
    }
    bool Put(Json value) {
        Next() = std::move(value);
        return true;
    }
    bool Open(Json value) {
        // With 100 values open, the next list or object is refused, and Parse logs it as nested
        // too deeply.
        if (open.size() == deepest) return false;
        // The place must be taken before the push: once this value is in the stack, Next would
        // give a place inside it.
        Json& next = Next();
        next = std::move(value);
        open.push_back(&next);
        return true;
    }
    bool Close() {
        open.pop_back();
        return true;
    }

    Json root;
    std::vector<Json*> open;
};

// Where a writer puts its characters.
struct JsonText {
    using Ch = char;
    void Put(char character) { text.push_back(character); }
    void Flush() {}

    std::string text;
};

// Serves the compact and the indented writer alike. A printer is good for one value, since Print
// moves the text out of it.
template<class Writer>
class JsonPrinter {
public:
    std::string Print(const Json& json) {
        Write(json);
        return std::move(stream.text);
    }

private:
    void Write(const Json& json) {
        // Picks the overload by what the value holds. Lists and objects come back here for their
        // parts.
        std::visit([this](const auto& value) { this->Write(value); }, json.value);
    }
    // A missing value inside a list or an object must still leave something in its place, so it
    // prints as null. At the top, Json::Print returns an empty text before it gets here.
    void Write(std::monostate) { writer.Null(); }
    void Write(std::nullptr_t) { writer.Null(); }
    void Write(bool truth) { writer.Bool(truth); }
    void Write(const Json::Number& number) {
        // Raw, so that the digits come out as they are stored and without quotation marks.
        writer.RawValue(number.text.data(), number.text.size(), rapidjson::kNumberType);
    }
    void Write(const std::string& text) { writer.String(text.data(), static_cast<unsigned>(text.size())); }
    void Write(const std::vector<Json>& elements) {
        writer.StartArray();
        for (const Json& element : elements) Write(element);
        writer.EndArray();
    }
    void Write(const std::vector<Json::Member>& members) {
        writer.StartObject();
        for (const auto& [name, value] : members) {
            Write(name);
            Write(value);
        }
        writer.EndObject();
    }

    // Declared before the writer, which is constructed with a reference to it.
    JsonText stream;
    Writer writer{stream};
};

Json::Json(const Json& other) = default;
Json::Json(Json&& other) noexcept = default;
Json& Json::operator=(const Json& other) = default;
Json& Json::operator=(Json&& other) noexcept = default;
Json::~Json() = default;

Json::Json(Value value) : value(std::move(value)) {}
Json::Json(Truthful truth) : value(truth.isTrue) {}
Json::Json(Number number) : value(std::move(number)) {}
Json::Json(std::nullptr_t) : value(nullptr) {}
Json::Json(float fraction) : Json(FromFraction(PrintNumber(fraction))) {}
Json::Json(double fraction) : Json(FromFraction(PrintNumber(fraction))) {}
Json::Json(std::string text) : value(std::move(text)) {}
Json::Json(std::string_view text) : value(std::string(text)) {}
// The pointer must not be null.
Json::Json(const char* text) : value(std::string(text)) {}

Json Json::List() {
    return Json(Value(std::vector<Json>()));
}
Json Json::Object() {
    return Json(Value(std::vector<Member>()));
}

// With a point also where there is nothing behind it, so that it is read as a fraction again. What is no
// number (0 divided by 0) has no form in JSON.
Json Json::FromFraction(std::string text) {
    // The last letter catches inf, -inf and nan, which become null.
    if (text.ends_with("f") || text.ends_with("n")) return nullptr;
    // 5 becomes 5.0, while 0.5 and 1e+20 stay as they are.
    if (text.find_first_of(".e") == std::string::npos) text += ".0";
    return Json(Value(Number{std::move(text)}));
}

Json Json::Parse(std::string_view text) {
    if (text.empty()) return {};
    rapidjson::ParseResult result;
    Json json = text.find("\\u") == text.npos
                    ? JsonReader::Read(text, result)
                    : JsonReader::Read(WithoutHalfEmojis(std::string(text)), result);
    if (result.IsError()) {
        const char* reason = result.Code() == rapidjson::kParseErrorTermination
                                 ? "Nested too deeply."
                                 : rapidjson::GetParseError_En(result.Code());
        Log::Warning("Not JSON, at character {} of {}: {} {}", result.Offset(), text.size(), reason,
                     text.substr(0, shownInLog));
    }
    return json;
}

std::string Json::Print(bool isIndented) const {
    if (IsMissing()) return {};
    return isIndented ? JsonPrinter<rapidjson::PrettyWriter<JsonText>>().Print(*this)
                      : JsonPrinter<rapidjson::Writer<JsonText>>().Print(*this);
}

bool Json::Truth(bool fallback) const {
    const bool* truth = std::get_if<bool>(&value);
    return truth ? *truth : fallback;
}

std::int64_t Json::Whole(std::int64_t fallback) const {
    return FindWhole().value_or(fallback);
}

std::optional<std::int64_t> Json::FindWhole() const {
    const Number* number = std::get_if<Number>(&value);
    if (!number) return std::nullopt;
    // Read directly first, so that big numbers keep all digits: 9007199254740993 would end in 2
    // after a trip through a double. Other forms take that trip below, where 12.9 gives 12 and 1e3
    // gives 1000.
    if (const auto whole = ReadNumber<std::int64_t>(number->text)) return whole;
    const double fraction = Fraction(std::numeric_limits<double>::infinity());
    // From 2^63 on, the cast would be undefined. A number beyond the range of a double has become
    // the infinity given above and ends here too.
    if (std::abs(fraction) >= 0x1p63) return std::nullopt;
    return static_cast<std::int64_t>(fraction);
}

double Json::Fraction(double fallback) const {
    const Number* number = std::get_if<Number>(&value);
    // A number that does not fit into a double gives the fallback as well.
    return number ? ReadNumber<double>(number->text).value_or(fallback) : fallback;
}

std::string Json::Text(std::string_view fallback) const {
    const std::string* text = std::get_if<std::string>(&value);
    return text ? *text : std::string(fallback);
}

// The reference points into this value and holds only until its members change.
const Json& Json::operator[](std::string_view name) const {
    return FindLast(Members(), [=](const Member& member) { return member.name == name; });
}

const Json& Json::operator[](std::size_t index) const {
    const std::vector<Json>& elements = Elements();
    return index < elements.size() ? elements[index] : missing;
}

const Json& Json::Find(std::string_view name) const {
    return FindLast(Members(), [=](const Member& member) { return IsSameName(member.name, name); });
}

const std::vector<Json>& Json::Elements() const {
    // The caller gets a reference, so values of other kinds share one empty list that lasts.
    static const std::vector<Json> none;
    const auto* elements = std::get_if<std::vector<Json>>(&value);
    return elements ? *elements : none;
}

const std::vector<Json::Member>& Json::Members() const {
    static const std::vector<Member> none;
    const auto* members = std::get_if<std::vector<Member>>(&value);
    return members ? *members : none;
}

// On any kind but missing and object, null included, std::get throws. The new member can move the
// others in memory, so references from earlier look-ups no longer hold.
Json& Json::Add(std::string_view name, Json member) {
    if (IsMissing()) *this = Object();
    std::get<std::vector<Member>>(value).push_back({std::string(name), std::move(member)});
    return *this;
}

Json& Json::Set(std::string_view name, Json member) {
    const Json& present = (*this)[name];
    if (present.IsMissing()) return Add(name, std::move(member));
    // The cast is allowed because the member lies in this value, which is not const here. The
    // shared missing value has been turned away above.
    const_cast<Json&>(present) = std::move(member);
    return *this;
}

// Takes out every member of this name. If only the last one went, an earlier one would show again.
void Json::Remove(std::string_view name) {
    if (!IsObject()) return;
    std::erase_if(std::get<std::vector<Member>>(value),
                  [=](const Member& member) { return member.name == name; });
}

// For a value that is neither missing nor a list, std::get throws.
Json& Json::Add(Json element) {
    if (IsMissing()) *this = List();
    std::get<std::vector<Json>>(value).push_back(std::move(element));
    return *this;
}
