#pragma once
#include "engine/scene/Fields.h"

#include <vector>

class Component;
class SceneObject;

// Copies trees of objects with the present values of their components' fields. References to what lies inside
// the tree point at the copies, all others stay.
class Copier {
public:
    // The copy belongs to nothing yet, and none of its steps have run.
    static SceneObject& Copy(const SceneObject& original);

    // What the last copy made of this object or component; null if it was not in it.
    static Host* CopyOf(const Host* original);

private:
    static SceneObject& CopyObject(const SceneObject& original, SceneObject* parent);
    static void CopyFields(const SceneObject& original, SceneObject& copy);
    static void PointAtCopies(void* value, const FieldType& type);
};

// The fields of something, as a list.
class FieldCollector : public FieldList {
public:
    std::vector<Field> fields;
    std::vector<ActionMethod> actions;

    template<class T>
    explicit FieldCollector(T& owner) {
        owner.Fields(*this);
    }
    FieldCollector() = default;

    // Keeps its memory for the next one.
    void Clear() {
        fields.clear();
        actions.clear();
    }
    const Field* Find(std::string_view name) const {
        for (const Field& field : fields) {
            if (field.name == name) return &field;
        }
        return nullptr;
    }

protected:
    void Add(const Field& field) override { fields.push_back(field); }
    void AddAction(const ActionMethod& action) override { actions.push_back(action); }
};
