#pragma once
#include "engine/scene/Copier.h"
#include "engine/scene/Template.h"

#include <pugixml.hpp>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// Reads the fields of components and data assets from XML. Attributes are fields; a list or a record may also
// be an element of the field's name, with an element for each item. Used by templates and data assets only.
class XmlReader {
public:
    XmlReader(std::string file, std::string text);

    // The outermost element, or an empty node after an error.
    pugi::xml_node Root() const { return document.document_element(); }

    void ReadFields(pugi::xml_node node, const FieldCollector& fields);
    void ReadValue(pugi::xml_node node, std::string_view name, std::string_view text, void* value,
                   const FieldType& type);

    void AddError(pugi::xml_node node, const std::string& message);
    const std::vector<std::string>& Errors() const { return errors; }

    // References and actions can only be set once all objects are there.
    struct Pending {
        pugi::xml_node node;
        std::string text;
        void* value;
        const FieldType* type;
        SceneObject* around; // where the search for the object begins
    };
    std::vector<Pending> pending;
    SceneObject* around = nullptr; // of what is read now
    bool refusesPaths = false;     // for what comes from a server
    std::span<const OwnAsset> ownAssets;

private:
    void ReadItems(const std::vector<pugi::xml_node>& items, std::string_view name, void* list,
                   const FieldType& type);
    void ReadWords(pugi::xml_node node, std::string_view name, std::string_view text, void* list,
                   const FieldType& type);
    bool ReadOwnAsset(std::string_view name, void* target, const FieldType& type) const;
    void ReadElement(pugi::xml_node node, std::string_view name, void* value, const FieldType& type);

    std::string file;
    std::string text;
    pugi::xml_document document;
    std::vector<std::string> errors;
};
