#include "engine/scene/Classes.h"
#include "engine/scene/XmlReader.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"

#include <string>
#include <unordered_map>

namespace {

Own<DataAsset> Read(const std::string& path) {
    const std::string file = "config/" + path + ".xml";
    const std::optional<std::string> text = Files::Read(Files::ResourceFolder() / file);
    if (!text) {
        Log::Error("There is no {}", file);
        return nullptr;
    }
    XmlReader reader(file, *text);
    const pugi::xml_node root = reader.Root();
    if (!root) return nullptr;
    const ClassInfo* info = Classes::Find(root.name());
    if (!info || !info->createData) {
        reader.AddError(root, fmt::format("there is no data class \"{}\"", root.name()));
        return nullptr;
    }
    Own<DataAsset> asset(info->createData(path));
    reader.ReadFields(root, FieldCollector(*asset));
    for (const XmlReader::Pending& reference : reader.pending) {
        reader.AddError(reference.node, "a data asset has no objects to refer to");
    }
    return reader.Errors().empty() ? std::move(asset) : nullptr;
}

}

Ref<DataAsset> LoadDataAsset(std::string_view path) {
    static auto& loaded = *new std::unordered_map<std::string, Own<DataAsset>>;
    const std::string key(path);
    const auto found = loaded.find(key);
    if (found != loaded.end()) return found->second.get();
    return loaded.emplace(key, Read(key)).first->second.get();
}
