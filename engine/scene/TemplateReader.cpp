/*
 * Builds a tree of scene objects from a template's XML and hands the tree, its parameters and the
 * errors found to the target template. Read drives one recursive walk in which an element's
 * attributes come first, then its children, then the parameters it offers. References and actions
 * wait in the XML reader and are bound after the walk, so they may name objects further down.
 * Other templates are copied in, and what the copies brought is kept in a shared set, so that the
 * XML around them can override it. An error is noted and the reading goes on.
 */
#include "engine/scene/TemplateReader.h"

#include "engine/scene/Classes.h"
#include "engine/scene/PlaceReader.h"

#include <algorithm>
#include <fmt/format.h>
#include <utility>

namespace {

// A panel from a server must not exhaust the stack.
constexpr int deepestPanel = 50;

// The topmost of them, if several have the name.
SceneObject* FindBelow(SceneObject& top, std::string_view name) {
    // The list is the queue of a breadth-first search: an object that does not match appends its
    // children, so one level is compared before the next. It is static to keep its memory between
    // calls, hence a second search must not start while one is under way.
    static std::vector<SceneObject*> found;
    found.assign({&top});
    for (std::size_t i = 0; i < found.size(); ++i) {
        if (found[i]->name == name) return found[i];
        found.insert(found.end(), found[i]->Children().begin(), found[i]->Children().end());
    }
    return nullptr;
}

// The nearest object of that name: in the tree below, then around each parent.
SceneObject* FindNearest(SceneObject& from, std::string_view name) {
    // An object's own tree wins over its siblings, and those win over anything further out. Each
    // step up searches the lower tree again.
    for (SceneObject* scope = &from; scope; scope = scope->Parent()) {
        if (SceneObject* found = FindBelow(*scope, name)) return found;
    }
    return nullptr;
}

// Drops the character at the place itself: "Text.color" split at 4 gives "Text" and "color". If
// nothing was found, the whole text is the first half and the second is empty. Both are views into
// the caller's text and live no longer than it.
std::pair<std::string_view, std::string_view> SplitAt(std::string_view text, std::size_t place) {
    if (place == std::string_view::npos) return {text, {}};
    return {text.substr(0, place), text.substr(place + 1)};
}

}

TemplateReader::TemplateReader(Template& target, std::string file, std::string text)
    : target(target),
      xml(std::move(file), std::move(text)) {}

// Has to come before Read, because the checks on used templates, depth and components ask for it
// during the walk.
void TemplateReader::SetForPanel(std::span<const OwnAsset> ownAssets) {
    isForPanel = true;
    xml.refusesPaths = true;
    xml.ownAssets = ownAssets;
}

SceneObject& TemplateReader::NewObject(const std::string& name) {
    SceneObject& object = *new SceneObject;
    object.name = name;
    return object;
}

void TemplateReader::Read() {
    const pugi::xml_node root = xml.Root();
    // A document without a root still gives an object, since UseTemplate dereferences the original
    // of whatever it has read.
    SceneObject& object = root ? ReadObject(root, nullptr) : NewObject(target.ResourcePath());
    target.original = &object;
    // Components that came with a used template count here too, as they are in the same list.
    if (root.name() == std::string_view("scene") && !object.components.empty()) {
        xml.AddError(root, "a scene has only objects");
    }
    ResolvePending();
    target.parameters = std::move(parameters);
    // Comes last, because resolving adds errors of its own.
    target.errors = xml.Errors();
}

SceneObject& TemplateReader::ReadObject(pugi::xml_node node, SceneObject* parent) {
    SceneObject& object = node.attribute("use") ? UseTemplate(node) : NewObject("");
    object.parent = parent;
    if (parent) {
        parent->children.push_back(&object);
        // Has to be set before ReadInto, where PlaceReader starts from it. It is only ever added
        // here: a parent outside the interface does not clear what a used template has set.
        object.isInterface |= parent->isInterface;
    }
    ReadInto(object, node);
    return object;
}

// Where nothing can be copied, an error is noted and a blank object returned, so that the caller
// can go on with attributes and children.
SceneObject& TemplateReader::UseTemplate(pugi::xml_node node) {
    const std::string path = node.attribute("use").value();
    if (isForPanel) {
        xml.AddError(node, "a panel from a server may not use other files");
        return NewObject("");
    }
    const Ref<Template> used = Template::Load(path);
    used->Read();
    // A template that is still being read led to this node itself, as when one uses a second and
    // the second uses the first. Its original is not there yet to be copied.
    if (used->state == Template::State::Reading) {
        xml.AddError(node, fmt::format("\"{}\" uses itself", path));
        return NewObject("");
    }
    if (!used->errors.empty()) xml.AddError(node, fmt::format("\"{}\" has errors", path));
    SceneObject& object = Copier::Copy(*used->original);
    // The used template's parameters point into its original. Each is turned to its counterpart in
    // the copy, or setting it would change the original for all who use it.
    for (Template::Parameter parameter : used->parameters) {
        parameter.user = static_cast<SceneObject*>(Copier::CopyOf(parameter.user.Get()));
        parameter.component = static_cast<Component*>(Copier::CopyOf(parameter.component.Get()));
        parameters.push_back(parameter);
    }
    object.VisitAll([this](const SceneObject& part) {
        inherited.insert(&part);
        inherited.insert(part.components.begin(), part.components.end());
    });
    return object;
}

void TemplateReader::ReadInto(SceneObject& object, pugi::xml_node node) {
    ReadAttributes(object, node);
    // The depth is 0 at the root, so an object at 50 still gets its children and one at 51 stops
    // here, with its attributes read and its children skipped.
    if (isForPanel && depth > deepestPanel) return xml.AddError(node, "a panel from a server is too deep");
    ++depth;
    for (const pugi::xml_node child : node.children()) {
        if (child.type() == pugi::node_element) ReadChild(object, child);
    }
    for (const pugi::xml_node parameter : node.children("parameter")) AddParameter(object, parameter);
    --depth;
}

// A name is looked for among the object's own fields, then in its place, then among parameters.
// The first to know it takes it, so a parameter called "tag" cannot be set this way.
void TemplateReader::ReadAttributes(SceneObject& object, pugi::xml_node node) {
    FieldCollector ofObject;
    ofObject("name", object.name);
    ofObject("tag", object.tag);
    ofObject("layer", object.layer);
    ofObject("active", object.isActive);
    // Begins with the present place, since an inherited object may already have one and the
    // results are written back below even if no attribute touched them.
    PlaceReader place(object.isInterface, object.place, {object.position, object.Angles(), object.scale});
    for (const pugi::xml_attribute attribute : node.attributes()) {
        const std::string_view name = attribute.name();
        if (name == "use") continue;
        if (const Field* own = ofObject.Find(name)) {
            xml.ReadValue(node, name, attribute.value(), own->value, *own->type);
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
    if (kind == "parameter") return; // once all is there that it may set
    if (kind != "object") return ReadComponent(object, node);

    const std::string_view name = node.attribute("name").value();
    // If a used template brought a child "label", an element of that name changes it. Without such
    // a child, two elements named "label" make two objects. A nameless element, or one with "use",
    // adds a child in any case.
    const auto known = std::find_if(object.children.begin(), object.children.end(), [&](SceneObject* child) {
        return child->name == name && inherited.contains(child);
    });
    if (known != object.children.end() && !name.empty() && !node.attribute("use")) {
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
            // The create function stands for the class, here and in AddParameter.
            return component->createAnother == info->create && inherited.contains(component);
        });
    Component* component = known == object.components.end() ? info->create() : *known;
    if (known == object.components.end()) {
        component->Join(object, info->create);
    } else {
        // With one inherited Image, a first Image element changes it and a second one makes
        // another, because it no longer counts as inherited.
        inherited.erase(component);
    }
    FieldCollector fields(*component);
    fields("on", component->isOn);
    // References among the fields are later searched from this object, so it has to be known
    // before they are read.
    xml.around = &object;
    xml.ReadFields(node, fields);
}

// --- Parameters

bool TemplateReader::SetParameter(SceneObject& object, pugi::xml_node node, const char* name,
                                  const char* text) {
    // One parameter may have several entries, one for each field it sets, so the loop goes on
    // after a hit.
    bool isKnown = false;
    for (const Template::Parameter& parameter : parameters) {
        if (parameter.user != &object || parameter.name != name) continue;
        isKnown = true;
        const FieldCollector fields(*parameter.component);
        // Relies on AddParameter, which enters a parameter only after finding its field.
        const Field& field = *fields.Find(parameter.field);
        xml.around = &object;
        xml.ReadValue(node, name, text, field.value, *field.type);
    }
    return isKnown;
}

// sets="#label.Text.text", "Image.color" on the object itself, or "#button.text" for a parameter of what is
// used there.
void TemplateReader::AddParameter(SceneObject& object, pugi::xml_node node) {
    const std::string name = node.attribute("name").value();
    std::string_view sets = node.attribute("sets").value();
    SceneObject* place = &object;
    if (sets.starts_with('#')) {
        // "#label.Text.text" looks for "label" and leaves "Text.text", which is split below into
        // the class "Text" and the field "text".
        const auto [placeName, rest] = SplitAt(sets.substr(1), sets.substr(1).find('.'));
        place = FindBelow(object, placeName);
        sets = rest;
    }
    if (!place) return xml.AddError(node, fmt::format("there is no object for parameter \"{}\"", name));

    // Bounds the loop below, which appends to the list it walks, and shows at the end whether
    // anything was added.
    const std::size_t before = parameters.size();
    const auto [className, field] = SplitAt(sets, sets.find('.'));
    for (std::size_t i = 0; i < before; ++i) {
        // A copy, as push_back may move the list's elements.
        const Template::Parameter inner = parameters[i];
        if (inner.user != place || inner.name != sets) continue;
        parameters.push_back({&object, name, inner.component, inner.field});
    }
    const ClassInfo* info = Classes::Find(className);
    for (Component* component : place->components) {
        if (!info || component->createAnother != info->create) continue;
        if (!FieldCollector(*component).Find(field)) continue;
        parameters.push_back({&object, name, component, std::string(field)});
        break;
    }
    if (parameters.size() > before) return;
    xml.AddError(node, fmt::format("there is no {} for parameter \"{}\"", sets, name));
}

// --- References

void TemplateReader::ResolvePending() {
    for (const XmlReader::Pending& pending : xml.pending) {
        if (pending.type->kind == FieldKind::Actions) {
            ResolveActions(pending);
        } else {
            ResolveReference(pending);
        }
    }
}

void TemplateReader::ResolveReference(const XmlReader::Pending& pending) {
    if (pending.text.empty()) return;
    SceneObject* object = FindTarget(pending, pending.text);
    // The object itself is tried first, then its components in order, so the first that fits is
    // bound. A missing object has been noted by FindTarget.
    if (!object || pending.type->bind(pending.value, object)) return;
    for (Component* component : object->components) {
        if (pending.type->bind(pending.value, component)) return;
    }
    xml.AddError(pending.node, fmt::format("\"{}\" has no such component", pending.text));
}

void TemplateReader::ResolveActions(const XmlReader::Pending& pending) {
    std::vector<Actions::Call>& calls = static_cast<Actions*>(pending.value)->calls;
    // An overridden field may still hold the calls of its template; the new text replaces them.
    calls.clear();
    std::string_view rest = pending.text;
    while (!rest.empty()) {
        // "#door.Open #lamp.SetActive(false)" gives "#door.Open" and leaves
        // "#lamp.SetActive(false)". The second then splits into "#lamp", "SetActive" and "false)",
        // whose bracket is cut off below.
        const auto [call, others] = SplitAt(rest, rest.find(" #"));
        rest = others;
        const auto [target, operation] = SplitAt(call, call.find('.'));
        const auto [name, value] = SplitAt(operation, operation.find('('));
        SceneObject* object = FindTarget(pending, target);
        if (object && !AddAction(calls, *object, name, value.substr(0, value.rfind(')')))) {
            xml.AddError(pending.node, fmt::format("\"{}\" has no action \"{}\"", target, operation));
        }
    }
}

SceneObject* TemplateReader::FindTarget(const XmlReader::Pending& pending, std::string_view name) {
    // A name without "#" is not searched for and gets the same error as one that is not found.
    SceneObject* found = name.starts_with('#') ? FindNearest(*pending.around, name.substr(1)) : nullptr;
    if (!found) xml.AddError(pending.node, fmt::format("there is no object \"{}\"", name));
    return found;
}

// The first component that has the action, or the object itself.
bool TemplateReader::AddAction(std::vector<Actions::Call>& calls, SceneObject& object, std::string_view name,
                               std::string_view value) {
    const ActionValue ownValue = value.empty() ? ActionValue() : std::string(value);
    const auto add = [&](Host& host, const std::vector<ActionMethod>& actions) {
        const auto found = std::find_if(actions.begin(), actions.end(), [&](const ActionMethod& action) {
            // Without a value the name alone decides. With one, an action that does not take it is
            // passed over, and the next component is asked.
            return action.name == name && (value.empty() || action.Takes(ownValue));
        });
        if (found == actions.end()) return false;
        calls.push_back({&host, *found, ownValue});
        return true;
    };
    for (Component* component : object.components) {
        // A component with a SetActive of its own is thus called instead of the object.
        if (add(*component, FieldCollector(*component).actions)) return true;
    }
    static const std::vector<ActionMethod> ofObjects = {{"SetActive", &SceneObject::SetActive}};
    return add(object, ofObjects);
}
