/*
 * Parses one XML text and fills C++ objects from its elements and attributes, guided by the
 * FieldType that describes each value. ReadFields matches names to fields, and ReadElement,
 * ReadItems and ReadWords go down through records and lists until ReadValue deals with a single
 * value. References and actions are put into pending with raw pointers to their targets, so these
 * must stay where they are until pending has been worked through. Errors are collected with file
 * and line, and reading goes on after a bad value.
 */
#include "engine/scene/XmlReader.h"

#include "engine/text/Log.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

// One of these characters anywhere is enough: "coin" is no path, but "coin.png" and "ui/coin" are.
bool IsPath(std::string_view text) {
    return text.find_first_of("/\\:.") != std::string_view::npos;
}

// Direct children only, without text and comments. An empty name takes elements of any name.
std::vector<pugi::xml_node> ElementsIn(pugi::xml_node node, std::string_view name = {}) {
    std::vector<pugi::xml_node> elements;
    for (const pugi::xml_node child : node.children()) {
        if (child.type() == pugi::node_element && (name.empty() || name == child.name())) {
            elements.push_back(child);
        }
    }
    return elements;
}

}

XmlReader::XmlReader(std::string file, std::string source) : file(std::move(file)), text(std::move(source)) {
    const pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
    if (result) return;
    const long line = 1 + std::count(text.begin(), text.begin() + result.offset, '\n');
    errors.push_back(fmt::format("{}:{}: {}", this->file, line, result.description()));
    Log::Error("{}", errors.back());
    // pugixml keeps what it parsed before the error, so this is what makes Root() empty.
    document.reset();
}

void XmlReader::AddError(pugi::xml_node node, const std::string& message) {
    const long offset = std::clamp<long>(node.offset_debug(), 0, static_cast<long>(text.size()));
    const long line = 1 + std::count(text.begin(), text.begin() + offset, '\n');
    errors.push_back(fmt::format("{}:{}: {}", file, line, message));
    Log::Error("{}", errors.back());
}

void XmlReader::ReadFields(pugi::xml_node node, const FieldCollector& fields) {
    std::vector<const Field*> told;
    // Attributes and child elements share told, so a field given once as each is an error. An
    // unknown name adds a null, which does no harm, since only fields that were found are searched
    // for.
    const auto find = [&](pugi::xml_node where, const char* name) -> const Field* {
        const Field* field = fields.Find(name);
        if (!field) {
            AddError(where, fmt::format("{} has no field \"{}\"", node.name(), name));
        } else if (std::find(told.begin(), told.end(), field) != told.end()) {
            AddError(where, fmt::format("{} tells twice of \"{}\"", node.name(), name));
            return nullptr;
        }
        told.push_back(field);
        return field;
    };
    for (const pugi::xml_attribute attribute : node.attributes()) {
        const Field* field = find(node, attribute.name());
        if (field) ReadValue(node, field->name, attribute.value(), field->value, *field->type);
    }
    for (const pugi::xml_node child : ElementsIn(node)) {
        const Field* known = fields.Find(child.name());
        // Of three elements for a repeated field the first reads all three. The other two must be
        // skipped before find, which would report them as told twice.
        if (known && known->isRepeated && child != node.child(child.name())) continue; // read with the first
        const Field* field = find(child, child.name());
        if (!field) continue;
        if (field->isRepeated) {
            ReadItems(ElementsIn(node, child.name()), field->name, field->value, *field->type);
        } else {
            ReadElement(child, field->name, field->value, *field->type);
        }
    }
}

void XmlReader::ReadElement(pugi::xml_node node, std::string_view name, void* value, const FieldType& type) {
    if (type.kind == FieldKind::List) {
        // Without a name each child element is an item, whatever it is called.
        ReadItems(ElementsIn(node), name, value, type);
    } else if (type.kind == FieldKind::Record) {
        FieldCollector fields;
        type.fields(value, fields);
        ReadFields(node, fields);
    } else {
        ReadValue(node, name, node.text().get(), value, type);
    }
}

void XmlReader::ReadItems(const std::vector<pugi::xml_node>& items, std::string_view name, void* list,
                          const FieldType& type) {
    // Emptied first so that items start anew instead of keeping earlier values. The full size is
    // set before the first item is read, because pending may hold pointers to items, and later
    // growth could move them.
    type.resize(list, 0);
    type.resize(list, items.size());
    for (std::size_t i = 0; i < items.size(); ++i) {
        ReadElement(items[i], name, type.at(list, i), *type.element);
    }
}

// A short list as an attribute: words parted by spaces.
void XmlReader::ReadWords(pugi::xml_node node, std::string_view name, std::string_view words, void* list,
                          const FieldType& type) {
    std::vector<std::string_view> items;
    while (!words.empty()) {
        // Without a further space, end is the length of the rest. "a  b" gives "a", then an empty
        // word that is dropped, then "b".
        const std::size_t end = std::min(words.find(' '), words.size());
        if (end > 0) items.push_back(words.substr(0, end));
        words.remove_prefix(std::min(end + 1, words.size()));
    }
    type.resize(list, 0);
    type.resize(list, items.size());
    for (std::size_t i = 0; i < items.size(); ++i) {
        ReadValue(node, name, items[i], type.at(list, i), *type.element);
    }
}

void XmlReader::ReadValue(pugi::xml_node node, std::string_view name, std::string_view value, void* target,
                          const FieldType& type) {
    if (type.kind == FieldKind::List) {
        ReadWords(node, name, value, target, type);
    } else if (type.kind == FieldKind::Reference || type.kind == FieldKind::Actions) {
        // The text is copied, as the view may not outlive this call, and around is noted as it is
        // now, since it may have changed by the time the reference is resolved.
        pending.push_back({node, std::string(value), target, &type, around});
    } else if (type.kind == FieldKind::Record) {
        AddError(node, fmt::format("{} is a record: write it as an element", name));
    } else if (type.kind == FieldKind::Asset && refusesPaths && IsPath(value)) {
        AddError(node, fmt::format("{}: a panel from a server may not name a path", name));
    } else if (!ReadOwnAsset(value, target, type) && !type.parse(target, value)) {
        AddError(node, fmt::format("{}: \"{}\" is no such value", name, value));
    }
}

bool XmlReader::ReadOwnAsset(std::string_view name, void* target, const FieldType& type) const {
    // Types are compared by address, so an own asset is found only through the very FieldType it
    // was listed with. As this runs before parse, an own asset wins over anything else of that
    // name.
    const auto own = std::ranges::find_if(
        ownAssets, [&](const OwnAsset& asset) { return asset.type == &type && asset.name == name; });
    if (own != ownAssets.end()) type.copy(target, own->reference);
    return own != ownAssets.end();
}
