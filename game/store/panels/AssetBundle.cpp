/*
 * Unpacks a package into pictures and panels, and finds them by short names without folder or
 * ending. Open goes through the files twice, since a panel may name any picture of the package,
 * even one that is packed behind it.
 */
#include "game/store/panels/AssetBundle.h"

#include "engine/draw/Picture.h"
#include "engine/scene/Template.h"
#include "engine/store/Package.h"
#include "engine/text/Names.h"

#include <deque>
#include <utility>

namespace {

bool IsPanel(const PackedFile& file) {
    return file.path.ends_with(".xml");
}

}

Own<AssetBundle> AssetBundle::Open(std::string_view package) {
    const std::optional<std::vector<PackedFile>> files = Package::Unpack(package);
    if (!files) return nullptr;
    Own<AssetBundle> bundle = Make<AssetBundle>();
    // OwnAsset takes the address of each reference. A deque does not move its elements when it
    // grows at the end, while a vector could leave those addresses dangling.
    std::deque<std::pair<std::string, Ref<Picture>>> pictures; // which stay where they are
    std::vector<OwnAsset> ownAssets;
    for (const PackedFile& file : *files) {
        if (IsPanel(file)) continue;
        Own<Picture> picture = Picture::FromBytes(file.path, file.bytes);
        const auto& [name, reference] = pictures.emplace_back(ShortName(file.path), picture.get());
        ownAssets.push_back({name, &reference, &FieldTypeOf<Ref<Picture>>()});
        bundle->assets.push_back(std::move(picture));
    }
    for (const PackedFile& file : *files) {
        if (!IsPanel(file)) continue;
        Own<Template> panel = Template::ReadPanel(file.path, file.bytes, ownAssets);
        // A panel that cannot be read is left out, and the rest of the bundle still opens.
        if (panel) bundle->assets.push_back(std::move(panel));
    }
    return bundle;
}

bool AssetBundle::Contains(std::string_view name) const {
    // Asks for the base class, so a picture and a panel both count.
    return Load<Asset>(name) != nullptr;
}

std::vector<std::string> AssetBundle::Paths() const {
    std::vector<std::string> paths;
    for (const Own<Asset>& asset : assets) paths.push_back(asset->ResourcePath());
    return paths;
}

std::string AssetBundle::ShortName(std::string_view path) {
    // If no "/" is found, npos + 1 wraps around to 0.
    const std::string_view file = path.substr(path.rfind('/') + 1); // all of it, without a "/"
    // Cuts at the first dot, not the last: "panels/offer.big.xml" gives "offer".
    return std::string(file.substr(0, file.find('.')));
}

bool AssetBundle::IsNamed(const Asset& asset, std::string_view name) {
    return IsSameName(ShortName(asset.ResourcePath()), name);
}
