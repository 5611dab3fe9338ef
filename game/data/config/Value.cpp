/*
 * Checks a text against the type of the value before taking it over, and names the two stored
 * fields.
 */
#include "game/data/config/Value.h"

namespace {

template<class T>
bool IsWritten(std::string_view text) {
    // Parsed into a throwaway, as only the success matters: the value keeps its text, not the
    // number.
    T value{};
    return FieldTypeOf<T>().parse(&value, text);
}

}

bool Value::Read(std::string_view text) {
    const bool isOfThisType = type == Type::Bool     ? IsWritten<bool>(text)
                              : type == Type::Long   ? IsWritten<std::int64_t>(text)
                              : type == Type::Double ? IsWritten<double>(text)
                                                     : true;
    if (isOfThisType) written = text;
    return isOfThisType;
}

void Value::Fields(FieldList& f) {
    f("type", type);
    f("value", written);
}
