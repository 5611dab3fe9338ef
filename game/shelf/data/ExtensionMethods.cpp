/*
 * Merges one field of two records by its kind, through the functions of the field's type, so both
 * pointers must lead to values of that type.
 */
#include "game/shelf/data/ExtensionMethods.h"

void ExtensionMethods::Merge(const Field& first, void* second) {
    const FieldType& type = *first.type;
    if (type.kind == FieldKind::Text && type.print(second).empty()) type.copy(second, first.value);
    if (type.kind != FieldKind::List) return;

    const std::size_t count = type.size(first.value);
    const std::size_t added = type.size(second);
    if (added == 0) return type.copy(second, first.value);
    // With 2 and 3 elements the list grows to 5, and the second's land at 2, 3 and 4.
    type.resize(first.value, count + added);
    for (std::size_t i = 0; i < added; ++i) {
        type.element->copy(type.at(first.value, count + i), type.at(second, i));
    }
}
