/*
 * Loads data assets from XML files and keeps them until the program ends. LoadDataAsset enters the
 * path in its table before Read fills the entry, so a path is read once. If the file or its class
 * is missing, the entry stays empty, and later calls give an empty Ref without another try.
 */
#include "engine/scene/Classes.h"
#include "engine/scene/XmlReader.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"

#include <string>
#include <unordered_map>

namespace {

// Data assets may refer to each other: so this one is in its place before its fields are read.
void Read(const std::string& path, Own<DataAsset>& asset) {
    const std::string file = "config/" + path + ".xml";
    const std::optional<std::string> text = Files::Read(Files::ResourceFolder() / file);
    if (!text) return Log::Error("There is no {}", file);

    XmlReader reader(file, *text);
    const pugi::xml_node root = reader.Root();
    if (!root) return;
    const ClassInfo* info = Classes::Find(root.name());
    if (!info || !info->createData) {
        return reader.AddError(root, fmt::format("there is no data class \"{}\"", root.name()));
    }
    // Must come before ReadFields: an asset loaded from there that refers back to this path gets
    // this object, with its fields perhaps only partly read.
    asset.reset(info->createData(path));
    reader.ReadFields(root, FieldCollector(*asset));
    for (const XmlReader::Pending& reference : reader.pending) {
        reader.AddError(reference.node, "a data asset has no objects to refer to");
    }
}

}

Ref<DataAsset> LoadDataAsset(std::string_view path) {
    static auto& loaded = *new std::unordered_map<std::string, Own<DataAsset>>;
    const auto [found, isNew] = loaded.try_emplace(std::string(path));
    if (isNew) Read(found->first, found->second);
    return found->second.get();
}
