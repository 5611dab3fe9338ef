#include "game/basics/SecretValues.h"

// What is damaged is told in the log, and counts as empty.
SecretValues::SecretValues(std::string_view name) : name(name), values(Json::Parse(Secrets::Text(name))) {
    if (!values.IsObject()) RemoveAll();
}

void SecretValues::Save() const {
    Secrets::SetText(name, values.Print());
}
