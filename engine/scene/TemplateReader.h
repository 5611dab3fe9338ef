#pragma once
#include "engine/scene/Template.h"
#include "engine/scene/XmlReader.h"

#include <string>
#include <unordered_set>
#include <vector>

// Builds a template's object from its XML. What a used template brought can be overridden by name; what is
// wrong is noted with its line, and the rest is built.
class TemplateReader {
public:
    TemplateReader(Template& target, std::string file, std::string text);

    void SetForPanel(std::span<const OwnAsset> ownAssets);
    void Read();

    // An object that belongs to nothing.
    static SceneObject& NewObject(const std::string& name);

private:
    SceneObject& ReadObject(pugi::xml_node node, SceneObject* parent);
    SceneObject& UseTemplate(pugi::xml_node node);
    void ReadInto(SceneObject& object, pugi::xml_node node);
    void ReadAttributes(SceneObject& object, pugi::xml_node node);
    void ReadChild(SceneObject& object, pugi::xml_node node);
    void ReadComponent(SceneObject& object, pugi::xml_node node);
    bool SetParameter(SceneObject& object, pugi::xml_node node, const char* name, const char* text);
    void AddParameter(SceneObject& object, pugi::xml_node node);

    void ResolvePending();
    void ResolveReference(const XmlReader::Pending& pending);
    void ResolveActions(const XmlReader::Pending& pending);
    SceneObject* FindTarget(const XmlReader::Pending& pending, std::string_view name);
    bool AddAction(std::vector<Actions::Call>& calls, SceneObject& object, std::string_view name,
                   std::string_view value);

    Template& target;
    XmlReader xml;
    bool isForPanel = false;
    int depth = 0;
    std::unordered_set<const Host*> inherited; // what came with used templates
    std::vector<Template::Parameter> parameters;
};
