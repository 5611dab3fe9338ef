#include "engine/scene/Actions.h"

#include "engine/scene/Fields.h"

std::optional<double> ActionMethod::NumberOf(const ActionValue& value) {
    if (const bool* state = std::get_if<bool>(&value)) return *state;
    if (const double* number = std::get_if<double>(&value)) return *number;
    const std::string* text = std::get_if<std::string>(&value);
    if (!text) return std::nullopt;
    if (*text == "true" || *text == "false") return *text == "true";
    double number = 0;
    return FieldTypeOf<double>().parse(&number, *text) ? std::optional(number) : std::nullopt;
}

std::optional<std::string> ActionMethod::TextOf(const ActionValue& value) {
    if (const std::string* text = std::get_if<std::string>(&value)) return *text;
    if (const bool* state = std::get_if<bool>(&value)) return *state ? "true" : "false";
    if (const double* number = std::get_if<double>(&value)) return PrintNumber(*number);
    return std::nullopt;
}
