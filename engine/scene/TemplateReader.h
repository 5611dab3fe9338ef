#pragma once
#include "engine/scene/Template.h"
#include "engine/scene/XmlReader.h"

#include <string>
#include <unordered_map>
#include <unordered_set>
#include <vector>

// Builds a template's object from its XML. What a used template brought can be overridden by name; what is
// wrong is noted with its line, and the rest is built.
class TemplateReader {
public:
    TemplateReader(Template& target, std::string file, std::string text);

    void SetForPanel();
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
    void AddParameter(SceneObject& root, pugi::xml_node node);

    void KeepScope(SceneObject& object, std::size_t firstPending);
    void ResolvePending();
    void ResolveReference(const XmlReader::Pending& pending, SceneObject& scope);
    void ResolveActions(const XmlReader::Pending& pending, SceneObject& scope);
    bool AddAction(std::vector<Actions::Call>& calls, SceneObject& target, std::string_view method,
                   const ActionValue& value);

    Template& target;
    XmlReader xml;
    bool isForPanel = false;
    std::vector<SceneObject*> scopes; // of each pending reference: where its name is looked for first
    std::unordered_set<const Host*> inherited; // what came with used templates
    std::unordered_map<const SceneObject*, std::vector<Template::Parameter>> parameters;
};
