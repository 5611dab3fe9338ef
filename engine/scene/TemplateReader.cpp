#include "engine/scene/TemplateReader.h"

#include "engine/scene/Classes.h"
#include "engine/scene/PlaceReader.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

namespace {

SceneObject* FindBelow(SceneObject& object, std::string_view name) {
    if (object.name == name) return &object;
    for (SceneObject* child : object.Children()) {
        if (SceneObject* found = FindBelow(*child, name)) return found;
    }
    return nullptr;
}

// The nearest object of that name: in the tree below, then around each parent.
SceneObject* FindNearest(SceneObject& from, std::string_view name) {
    for (SceneObject* scope = &from; scope; scope = scope->Parent()) {
        if (SceneObject* found = FindBelow(*scope, name)) return found;
    }
    return nullptr;
}

std::pair<std::string_view, std::string_view> SplitAt(std::string_view text, std::size_t place) {
    if (place == std::string_view::npos) return {text, {}};
    return {text.substr(0, place), text.substr(place + 1)};
}

ActionValue ReadActionValue(std::string_view text) {
    if (text.empty()) return {};
    if (text == "true" || text == "false") return text == "true";
    float number = 0;
    if (ParseNumbers(text, &number, 1)) return static_cast<double>(number);
    return std::string(text);
}

}

TemplateReader::TemplateReader(Template& target, std::string file, std::string text)
    : target(target),
      xml(std::move(file), std::move(text)) {}

void TemplateReader::SetForPanel() {
    isForPanel = true;
    xml.refusesPaths = true;
}

SceneObject& TemplateReader::NewObject(const std::string& name) {
    SceneObject& object = *new SceneObject;
    object.name = name;
    return object;
}

void TemplateReader::Read() {
    const pugi::xml_node root = xml.Root();
    SceneObject& object = root ? ReadObject(root, nullptr) : NewObject(target.ResourcePath());
    target.original = &object;
    ResolvePending();
    target.parameters = parameters[&object];
    target.errors = xml.Errors();
}

SceneObject& TemplateReader::ReadObject(pugi::xml_node node, SceneObject* parent) {
    SceneObject& object = node.attribute("use") ? UseTemplate(node) : NewObject("");
    object.parent = parent;
    if (parent) {
        parent->children.push_back(&object);
        object.isInterface |= parent->isInterface;
    }
    ReadInto(object, node);
    return object;
}

SceneObject& TemplateReader::UseTemplate(pugi::xml_node node) {
    const std::string path = node.attribute("use").value();
    if (isForPanel && !path.starts_with("parts/")) {
        xml.AddError(node, "a panel from a server may only use parts");
        return NewObject("");
    }
    const Ref<Template> used = Template::Load(path);
    if (!used) {
        xml.AddError(node, fmt::format("\"{}\" uses itself", path));
        return NewObject("");
    }
    if (!used->errors.empty()) xml.AddError(node, fmt::format("\"{}\" has errors", path));
    SceneObject& object = Copier::Copy(*used->original);
    for (const Template::Parameter& parameter : used->parameters) {
        auto* component = static_cast<Component*>(Copier::CopyOf(parameter.component.Get()));
        parameters[&object].push_back({parameter.name, component, parameter.field});
    }
    object.VisitAll([this](const SceneObject& part) {
        inherited.insert(&part);
        inherited.insert(part.components.begin(), part.components.end());
    });
    return object;
}

void TemplateReader::ReadInto(SceneObject& object, pugi::xml_node node) {
    ReadAttributes(object, node);
    for (const pugi::xml_node child : node.children()) {
        if (child.type() == pugi::node_element) ReadChild(object, child);
    }
}

void TemplateReader::ReadAttributes(SceneObject& object, pugi::xml_node node) {
    PlaceReader place(object.isInterface, object.place, {object.position, object.Angles(), object.scale});
    for (const pugi::xml_attribute attribute : node.attributes()) {
        const std::string_view name = attribute.name();
        if (name == "use") continue;
        if (name == "name") {
            object.name = attribute.value();
        } else if (name == "tag") {
            object.tag = attribute.value();
        } else if (name == "layer") {
            object.layer = attribute.as_int();
        } else if (name == "active") {
            object.isActive = attribute.as_bool();
        } else if (place.Read(name, attribute.value())) {
            if (place.HasError()) {
                xml.AddError(node, fmt::format("{}: \"{}\" is no such place", name, attribute.value()));
            }
        } else if (!SetParameter(object, node, attribute.name(), attribute.value())) {
            xml.AddError(node, fmt::format("an object has no \"{}\", nor has what it uses", name));
        }
    }
    object.isInterface = place.IsInterface();
    object.place = place.Result();
    object.position = place.InWorld().position;
    object.scale = place.InWorld().scale;
    object.SetAngles(place.InWorld().angles);
}

void TemplateReader::ReadChild(SceneObject& object, pugi::xml_node node) {
    const std::string_view kind = node.name();
    if (kind == "parameter") return AddParameter(object, node);
    if (kind != "object") return ReadComponent(object, node);

    const std::string_view name = node.attribute("name").value();
    const auto known = std::find_if(object.children.begin(), object.children.end(), [&](SceneObject* child) {
        return child->name == name && inherited.contains(child);
    });
    if (known != object.children.end() && !node.attribute("use")) {
        ReadInto(**known, node);
    } else {
        ReadObject(node, &object);
    }
}

void TemplateReader::ReadComponent(SceneObject& object, pugi::xml_node node) {
    const ClassInfo* info = Classes::Find(node.name());
    if (!info || !info->create)
        return xml.AddError(node, fmt::format("there is no component \"{}\"", node.name()));
    if (isForPanel && !info->isForPanels) {
        return xml.AddError(node, fmt::format("a panel from a server may not have a {}", node.name()));
    }
    // An inherited component of this class is overridden, once.
    const auto known =
        std::find_if(object.components.begin(), object.components.end(), [&](Component* component) {
            return component->createAnother == info->create && inherited.contains(component);
        });
    Component* component = known == object.components.end() ? info->create() : *known;
    if (known == object.components.end()) {
        component->Join(object, info->create);
    } else {
        inherited.erase(component);
    }
    const std::size_t firstPending = xml.pending.size();
    if (const pugi::xml_attribute on = node.attribute("on")) {
        component->isOn = on.as_bool();
        node.remove_attribute(on);
    }
    xml.ReadFields(node, FieldCollector(*component));
    KeepScope(object, firstPending);
}

void TemplateReader::KeepScope(SceneObject& object, std::size_t firstPending) {
    scopes.insert(scopes.end(), xml.pending.size() - firstPending, &object);
}

// --- Parameters

bool TemplateReader::SetParameter(SceneObject& object, pugi::xml_node node, const char* name,
                                  const char* text) {
    bool isKnown = false;
    for (const Template::Parameter& parameter : parameters[&object]) {
        if (parameter.name != name) continue;
        isKnown = true;
        const FieldCollector fields(*parameter.component);
        const Field& field = *fields.Find(parameter.field);
        const std::size_t firstPending = xml.pending.size();
        xml.ReadValue(node, name, text, field.value, *field.type);
        KeepScope(object, firstPending);
    }
    return isKnown;
}

// sets="#label.Text.text", "Image.color" on the root itself, or "#button.text" for a parameter of what is
// used there.
void TemplateReader::AddParameter(SceneObject& root, pugi::xml_node node) {
    const std::string name = node.attribute("name").value();
    std::string_view sets = node.attribute("sets").value();
    SceneObject* object = &root;
    if (sets.starts_with('#')) {
        const auto [place, rest] = SplitAt(sets.substr(1), sets.substr(1).find('.'));
        object = FindBelow(root, place);
        sets = rest;
    }
    if (!object) return xml.AddError(node, fmt::format("there is no object for parameter \"{}\"", name));

    const auto [className, field] = SplitAt(sets, sets.find('.'));
    if (field.empty()) {
        const std::vector<Template::Parameter> inner = parameters[object];
        for (const Template::Parameter& parameter : inner) {
            if (parameter.name == className)
                parameters[&root].push_back({name, parameter.component, parameter.field});
        }
        return;
    }
    const ClassInfo* info = Classes::Find(className);
    for (Component* component : object->components) {
        if (!info || component->createAnother != info->create || !FieldCollector(*component).Find(field))
            continue;
        parameters[&root].push_back({name, component, std::string(field)});
        return;
    }
    xml.AddError(node, fmt::format("there is no {} for parameter \"{}\"", sets, name));
}

// --- References

void TemplateReader::ResolvePending() {
    for (std::size_t i = 0; i < xml.pending.size(); ++i) {
        const XmlReader::Pending pending = xml.pending[i];
        if (pending.type->kind == FieldKind::Actions) {
            ResolveActions(pending, *scopes[i]);
        } else {
            ResolveReference(pending, *scopes[i]);
        }
    }
}

void TemplateReader::ResolveReference(const XmlReader::Pending& pending, SceneObject& scope) {
    if (pending.text.empty()) return;
    SceneObject* object =
        pending.text.starts_with('#') ? FindNearest(scope, pending.text.substr(1)) : nullptr;
    if (!object) return xml.AddError(pending.node, fmt::format("there is no object \"{}\"", pending.text));
    if (pending.type->bind(pending.value, object)) return;
    for (Component* component : object->components) {
        if (pending.type->bind(pending.value, component)) return;
    }
    xml.AddError(pending.node, fmt::format("\"{}\" has no such component", pending.text));
}

void TemplateReader::ResolveActions(const XmlReader::Pending& pending, SceneObject& scope) {
    std::vector<Actions::Call>& calls = static_cast<Actions*>(pending.value)->calls;
    calls.clear();
    std::string_view rest = pending.text;
    while (!rest.empty()) {
        const auto [call, others] =
            SplitAt(rest, rest.find("#", 1) == std::string_view::npos ? rest.npos : rest.find(" #"));
        rest = others;
        const auto [target, method] = SplitAt(call, call.find('.'));
        const auto [name, value] = SplitAt(method, method.find('('));
        SceneObject* object = target.starts_with('#') ? FindNearest(scope, target.substr(1)) : nullptr;
        if (!object) {
            xml.AddError(pending.node, fmt::format("there is no object \"{}\"", target));
        } else if (!AddAction(calls, *object, name, ReadActionValue(value.substr(0, value.find(')'))))) {
            xml.AddError(pending.node, fmt::format("\"{}\" has no action \"{}\"", target, name));
        }
    }
}

bool TemplateReader::AddAction(std::vector<Actions::Call>& calls, SceneObject& object,
                               std::string_view method, const ActionValue& value) {
    const auto add = [&](Host& host, const std::vector<ActionMethod>& actions) {
        const auto found = std::find_if(actions.begin(), actions.end(),
                                        [&](const ActionMethod& action) { return action.name == method; });
        if (found == actions.end()) return false;
        calls.push_back({&host, *found, value});
        return true;
    };
    for (Component* component : object.components) {
        if (add(*component, FieldCollector(*component).actions)) return true;
    }
    static const std::vector<ActionMethod> ofObjects = {{"SetActive", &SceneObject::SetActive}};
    return add(object, ofObjects);
}
