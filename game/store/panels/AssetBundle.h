#pragma once
#include "engine/scene/Asset.h"

#include <string>
#include <string_view>
#include <vector>

// Panels and pictures that came from a server in one package. A panel finds the pictures by their names:
// <Image picture="crown"/> shows the bundle's "pictures/crown.png".
class AssetBundle : public Host {
public:
    // Nothing if this is no package. What is wrong in it is logged and left out.
    static Own<AssetBundle> Open(std::string_view package);

    // The first asset of this class and name. Capitals and small letters are alike.
    template<class T>
    Ref<T> Load(std::string_view name) const {
        for (const Own<Asset>& asset : assets) {
            T* match = dynamic_cast<T*>(asset.get());
            if (match && IsNamed(*match, name)) return match;
        }
        return nullptr;
    }
    bool Contains(std::string_view name) const;
    std::vector<std::string> Paths() const;

    // "offer" for "panels/offer.xml".
    static std::string ShortName(std::string_view path);

private:
    static bool IsNamed(const Asset& asset, std::string_view name);

    std::vector<Own<Asset>> assets; // pictures first
};
