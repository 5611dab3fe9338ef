#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "game/store/panels/AssetBundle.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Template;

// Downloads bundles of panels and pictures, and keeps those that are loaded by name until the game ends. A
// bundle's version is the text beside it on the server, at its address with ".manifest" behind. While that
// stays the same, the copy on this device serves. An address with "file://" is that of a file which came with
// the game.
class AssetBundlesLoader : public Component {
public:
    // One of the actions runs at the end. The load is a free task, or runs on an object of its own.
    static void LoadAssetBundle(const std::string& bundleName, const std::string& url,
                                const Callback<>& onLoaded, const Callback<>& onNotLoaded, bool isAsync);
    // The progress goes from 0 to 1. The result says whether the bundle was loaded.
    static AsyncResult<bool> PreloadAssetBundle(const std::string& bundleName, const std::string& url,
                                                const Callback<float>& progress = {});

    static bool CheckForAssetBundle(std::string_view bundleName) { return FindBundle(bundleName) != nullptr; }
    // None if there is no such bundle, or nothing of this class and name in it.
    template<class T>
    static Ref<T> LoadAsset(std::string_view assetName, std::string_view bundleName) {
        const Ref<AssetBundle> bundle = FindBundle(bundleName);
        if (!bundle) return nullptr;
        const Ref<T> asset = bundle->Load<T>(assetName);
        if (!asset) ReportMissing(assetName, typeid(T), bundleName);
        return asset;
    }
    static Ref<Template> LoadSceneObjectFromBundle(std::string_view assetName, std::string_view bundleName);

    // None if there is no such bundle.
    static std::optional<std::vector<std::string>> GetAllAssetsNamesInBundle(std::string_view bundleName,
                                                                             bool isFullPath);
    static std::string GetAssetName(std::string_view assetFullPath);
    static bool CheckForAssetInAssetBundle(std::string_view assetName, std::string_view bundleName);

    // What was taken out of a bundle stays, unless it is unloaded too.
    static void UnloadBundle(std::string_view bundleName, bool unloadLoadedAssets);
    static void UnloadAllBundles(bool unloadLoadedAssets);

    static void TestAddBundle(const std::string& bundleName, Own<AssetBundle> assetBundle);

    static void Log(std::string_view text);
    static void Warning(std::string_view text);
    static void Error(std::string_view text);

private:
    Routine LoadAssetBundleRoutine(std::string bundleName, std::string url, Callback<> onLoaded,
                                   Callback<> onNotLoaded);

    static Ref<AssetBundle> FindBundle(std::string_view bundleName);
    static void ReportMissing(std::string_view assetName, const std::type_info& type,
                              std::string_view bundleName);
};
