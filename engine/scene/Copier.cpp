/*
 * Copies a tree in two passes. CopyObject makes the objects and components and notes which copy
 * stands for which original; CopyFields then copies the values and turns references within the
 * tree to the copies. The notes are shared by all calls, so CopyOf answers for the latest copy,
 * and a second Copy must not begin inside a running one.
 */
#include "engine/scene/Copier.h"

#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace {

// By the original's slot. Only what the last copy made is set.
std::vector<Host*> copies;
// The slots in use, so that the next copy clears these and not the whole table.
std::vector<std::uint32_t> copiedSlots;

void Remember(const Host& original, Host& copy) {
    const std::uint32_t slot = detail::SlotOf(original);
    // Grows with room to spare, so that not every new slot enlarges the table: slot 300 makes it
    // 556 long.
    if (slot >= copies.size()) copies.resize(slot + 256);
    copies[slot] = &copy;
    copiedSlots.push_back(slot);
}

}

Host* Copier::CopyOf(const Host* original) {
    if (!original) return nullptr;
    const std::uint32_t slot = detail::SlotOf(*original);
    return slot < copies.size() ? copies[slot] : nullptr;
}

SceneObject& Copier::Copy(const SceneObject& original) {
    for (const std::uint32_t slot : copiedSlots) copies[slot] = nullptr;
    copiedSlots.clear();
    SceneObject& copy = CopyObject(original, nullptr);
    CopyFields(original, copy);
    return copy;
}

SceneObject& Copier::CopyObject(const SceneObject& original, SceneObject* parent) {
    SceneObject& copy = *new SceneObject;
    Remember(original, copy);
    copy.name = original.name;
    copy.tag = original.tag;
    copy.layer = original.layer;
    copy.isActive = original.isActive;
    copy.isInterface = original.isInterface;
    copy.position = original.position;
    copy.rotation = original.rotation;
    copy.scale = original.scale;
    copy.place = original.place;
    copy.parent = parent;

    copy.components.reserve(original.components.size());
    for (const Component* component : original.components) {
        Component* another = component->createAnother();
        // Join appends to the copy's components, so a component has the same index in both
        // objects. CopyFields pairs them by that index.
        another->Join(copy, component->createAnother);
        another->isOn = component->isOn;
        Remember(*component, *another);
    }
    copy.children.reserve(original.children.size());
    for (const SceneObject* child : original.children) copy.children.push_back(&CopyObject(*child, &copy));
    return copy;
}

// After all objects are there, so that references can be pointed at the copies.
void Copier::CopyFields(const SceneObject& original, SceneObject& copy) {
    // Static to keep their memory. The calls for the children come after the loop, when these
    // lists are no longer in use.
    static FieldCollector from, to;
    for (std::size_t i = 0; i < original.components.size(); ++i) {
        from.Clear();
        to.Clear();
        original.components[i]->Fields(from);
        copy.components[i]->Fields(to);
        // Fields are paired by their place in the lists; if one list is longer, its surplus is
        // left alone.
        const std::size_t count = std::min(from.fields.size(), to.fields.size());
        for (std::size_t f = 0; f < count; ++f) {
            // The value comes first: a copied reference still points at the original, which is
            // what PointAtCopies looks up.
            to.fields[f].type->copy(to.fields[f].value, from.fields[f].value);
            PointAtCopies(to.fields[f].value, *to.fields[f].type);
        }
    }
    for (std::size_t i = 0; i < original.children.size(); ++i) {
        CopyFields(*original.children[i], *copy.children[i]);
    }
}

void Copier::PointAtCopies(void* value, const FieldType& type) {
    switch (type.kind) {
    case FieldKind::Reference:
        // Null means an empty reference or a target outside the tree, and the copied value then
        // stays.
        if (Host* copy = CopyOf(type.target(value))) type.bind(value, copy);
        break;
    case FieldKind::Actions:
        for (Actions::Call& call : static_cast<Actions*>(value)->calls) {
            if (Host* copy = CopyOf(call.target.Get())) call.target = copy;
        }
        break;
    case FieldKind::List:
        // Relies on the order of FieldKind: a list whose element kind comes before Reference is
        // skipped whole.
        if (type.element->kind < FieldKind::Reference) break;
        for (std::size_t i = 0; i < type.size(value); ++i) PointAtCopies(type.at(value, i), *type.element);
        break;
    case FieldKind::Record: {
        // A list of its own, as records can nest and the loop below calls this function again.
        FieldCollector inner;
        type.fields(value, inner);
        for (const Field& field : inner.fields) PointAtCopies(field.value, *field.type);
        break;
    }
    default: break;
    }
}
