/*
 * Converts between C++ records and Json by following their FieldType descriptions. Writing goes
 * through FromField and reading through ToField, and both call themselves for the parts of records
 * and lists. For a record they hand the type a small FieldList, whose Add converts one field at a
 * time. The rigour that To, ToStrictly or ToFreely chose is passed down unchanged and decides how
 * names are matched and what a misfit means.
 */
#include "engine/text/Json.h"
#include "engine/text/Log.h"
#include "engine/text/Names.h"

// How anything with Fields becomes JSON, and how JSON fills it.

namespace {

constexpr std::size_t shownInLog = 60;

// Another object, an asset or an operation means nothing outside of the running game.
bool IsStored(const FieldType& type) {
    // A list is judged by its elements, so a list of references is left out like a single one.
    const FieldType& part = type.kind == FieldKind::List ? *type.element : type;
    return part.kind != FieldKind::Reference && part.kind != FieldKind::Asset &&
           part.kind != FieldKind::Actions;
}

// The one of this name or number.
bool Choose(const FieldType& type, void* field, const Json& written) {
    // Each choice is tried in the field itself, to compare the name it prints. If none fits, the
    // field keeps the last one tried, which ToFreely drops together with its copy.
    constexpr std::int64_t choices = 128; // as many as have names
    for (std::int64_t choice = 0; choice < choices; ++choice) {
        type.setWhole(field, choice);
        const std::string name = type.print(field);
        // A written text gives -1 as its number, which matches no choice. Choices without a name
        // are passed over, even if their number was written.
        if (!name.empty() && (IsSameName(name, written.Text()) || choice == written.Whole(-1))) return true;
    }
    return false;
}

}

Json Json::FromField(const FieldType& type, const void* field) {
    struct Writer : FieldList {
        void Add(const Field& field) override {
            if (IsStored(*field.type)) record.Add(field.name, FromField(*field.type, field.value));
        }
        Json record = Object();
    };

    void* changeable = const_cast<void*>(field); // the one list of fields serves readers too
    switch (type.kind) {
    case FieldKind::Bool: return type.whole(field) != 0;
    // Goes out as a number, the form that ToField accepts under every rigour.
    case FieldKind::Choice: return type.whole(field);
    case FieldKind::Whole: return Json(Value(Number{type.print(field)}));
    case FieldKind::Fraction: return FromFraction(type.print(field));
    case FieldKind::Record: {
        Writer writer;
        type.fields(changeable, writer);
        // Returning a member of a local would copy it without the move.
        return std::move(writer.record);
    }
    case FieldKind::List: {
        Json list = List();
        for (std::size_t i = 0; i < type.size(field); ++i)
            list.Add(FromField(*type.element, type.at(changeable, i)));
        return list;
    }
    default: return type.print(field);
    }
}

bool Json::ToField(const FieldType& type, void* field, Rigour rigour) const {
    struct Reader : FieldList {
        Reader(const Json& record, Rigour rigour) : record(record), rigour(rigour) {}
        void Add(const Field& field) override {
            const Json& member =
                rigour == Rigour::AllAsWritten ? record.Find(field.name) : record[field.name];
            // A member that is absent or null leaves the field as it is and is no misfit.
            if (member.IsMissing() || member.IsNull() || !IsStored(*field.type)) return;
            if (member.ToField(*field.type, field.value, rigour)) return;
            fits = false;
            // The remaining fields are still read after a misfit, so a record given to ToStrictly
            // may be partly filled when the answer is false.
            if (rigour != Rigour::TakesWhatFits) return;
            const std::string refused = Object().Add(field.name, member).Print();
            Log::Warning("JSON: a field cannot take {}", std::string_view(refused).substr(0, shownInLog));
        }
        const Json& record;
        const Rigour rigour;
        bool fits = true;
    };

    const Number* number = std::get_if<Number>(&value);
    switch (type.kind) {
    case FieldKind::Bool:
        if (What() == Kind::Truth) type.setWhole(field, Truth());
        return What() == Kind::Truth;
    case FieldKind::Choice:
        if (rigour == Rigour::AllAsWritten) return Choose(type, field, *this);
        if (const std::optional<std::int64_t> whole = FindWhole()) {
            type.setWhole(field, *whole);
            return true;
        }
        return false;
    case FieldKind::Whole: {
        // Through its text, so that a number that is too big for the field is refused.
        if (number && type.parse(field, number->text)) return true;
        // If parse refuses the text as it came, the number is cut to a whole one and tried again:
        // 1e3 goes in as 1000, and 12.9 as 12.
        const std::optional<std::int64_t> whole = FindWhole();
        return whole && type.parse(field, std::to_string(*whole));
    }
    case FieldKind::Fraction: return number && type.parse(field, number->text);
    case FieldKind::Record: {
        Reader reader(*this, rigour);
        if (IsObject()) type.fields(field, reader);
        // Under TakesWhatFits the misfits inside have been dealt with by the reader, so any object
        // counts as a fit and the record around it logs nothing more.
        return IsObject() && (reader.fits || rigour == Rigour::TakesWhatFits);
    }
    case FieldKind::List: return ToList(type, field, rigour);
    default: return IsText() && type.parse(field, std::get<std::string>(value));
    }
}

// What is null or does not fit stays empty, in its place.
bool Json::ToList(const FieldType& type, void* list, Rigour rigour) const {
    if (!IsList()) return false;
    type.resize(list, 0); // nothing of the old elements shines through
    type.resize(list, Elements().size());
    bool fits = true;
    for (std::size_t i = 0; i < Elements().size(); ++i) {
        const Json& element = Elements()[i];
        // Null is no misfit. A misfit does not end the loop: [1,"x",3] read into whole numbers
        // still takes the 3, but the answer is false.
        if (!element.IsNull() && !element.ToField(*type.element, type.at(list, i), rigour)) fits = false;
    }
    return fits;
}
