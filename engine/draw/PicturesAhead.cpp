/*
 * Walks through a window's objects and the fields of their components, and has each picture it
 * finds read ahead. The reader is itself a FieldList, so a component's Fields reports to Add,
 * which descends into records and lists.
 */
#include "engine/draw/PicturesAhead.h"

#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"

namespace {

class Reader : public FieldList {
public:
    void Read(const SceneObject& object) {
        for (Component* component : object.Components()) component->Fields(*this);
        for (const SceneObject* child : object.Children()) Read(*child);
    }

private:
    void Add(const Field& field) override { Read(field.value, *field.type); }

    void Read(void* value, const FieldType& type) {
        // Types are told apart by their address, not by their content.
        if (&type == &FieldTypeOf<Ref<Picture>>()) {
            if (const Ref<Picture>& picture = *static_cast<Ref<Picture>*>(value)) picture->ReadAhead();
        } else if (type.kind == FieldKind::Record) {
            // Relies on the order of FieldKind: lists whose elements are of a kind before Asset
            // are passed over without a loop.
            type.fields(value, *this);
        } else if (type.kind == FieldKind::List && type.element->kind >= FieldKind::Asset) {
            for (std::size_t i = 0; i < type.size(value); ++i) Read(type.at(value, i), *type.element);
        }
    }
};

}

void ReadPicturesAhead(const SceneObject& window) {
    Reader().Read(window);
}
