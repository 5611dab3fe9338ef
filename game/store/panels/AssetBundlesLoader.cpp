/*
 * Loads bundles by name into one map shared by the whole game, which the lookups then search. Both
 * ways of loading run Load, which reports a failure and completes a result. Load leaves the work
 * to Fetch: it settles the version, tries the copy on disk, asks the address if that does not
 * open, and stores the bundle with TestAddBundle. Tell turns the result into one of two callbacks.
 * A replaced bundle moves to a second list, as does an unloaded one whose assets are to stay.
 */
#include "game/store/panels/AssetBundlesLoader.h"

#include "engine/net/Http.h"
#include "engine/scene/Errors.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Template.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "engine/text/Bytes.h"
#include "engine/text/Log.h"

#include <algorithm>
#include <map>
#include <utility>

namespace {

constexpr HttpLimits limitsOfBundle = {.seconds = 120, .bytes = 64 << 20};
constexpr std::string_view onDisk = "file://";
constexpr std::string_view logPrefix = "<color=#FF00DF>Asset Bundles Loader:</color> ";

// By their names.
auto& Bundles() {
    // Never deleted, so no bundle is destroyed along with other statics when the process ends.
    // std::less<> lets a string_view be looked up without making a string.
    static auto& bundles = *new std::map<std::string, Own<AssetBundle>, std::less<>>;
    return bundles;
}

// Others may still show what came out of it.
void KeepAssetsOf(Own<AssetBundle> bundle) {
    static auto& kept = *new std::vector<Own<AssetBundle>>;
    // Empty ones come from TestAddBundle when a name is new.
    if (bundle) kept.push_back(std::move(bundle));
}

// Names and versions come from servers, so only their digests name files.
std::filesystem::path FileOf(const std::string& bundleName, const std::string& version) {
    // One folder for each bundle name and one file in it for each version. KeepOnly relies on this
    // when it clears the folder.
    return Files::DataFolder() / "bundles" / Bytes::Sha256(bundleName) / Bytes::Sha256(version);
}

void KeepOnly(const std::filesystem::path& file, std::string_view package) {
    std::error_code error;
    // Removes the bundle's whole folder, and with it the copies of earlier versions. With the
    // error code, a failed removal does not throw, and the new copy is still written.
    std::filesystem::remove_all(file.parent_path(), error);
    Files::Write(file, package);
}

// Nothing for any other file on this device.
std::optional<std::string> ReadOwnFile(std::string_view url) {
    // Any ".." has to be resolved before the comparison, or a path could begin with the resource
    // folder and still lead out of it.
    const auto file = std::filesystem::path(url.substr(onDisk.size())).lexically_normal(); // without any ".."
    const auto own = Files::ResourceFolder().lexically_normal();
    // Compares whole parts of the paths, not letters: a folder "/game/res" matches
    // "/game/res/a.xml" but not "/game/res2/a.xml". A path shorter than the folder does not match
    // either.
    const bool isOwn = std::ranges::mismatch(own, file).in1 == own.end();
    return isOwn ? Files::Read(file) : std::nullopt;
}

// From a server, or from the files that the game came with.
RoutineOf<HttpReply> Ask(std::string url, HttpLimits limits, Callback<float> progress) {
    if (!url.starts_with(onDisk)) co_return co_await Http::Download(url, limits, progress);
    // With this wait, a file on the device also answers no sooner than the next frame.
    co_await NextFrame();
    const std::optional<std::string> text = ReadOwnFile(url);
    if (!text) co_return HttpReply{.error = "the game has no such file"};
    co_return HttpReply{.text = *text, .error = ""};
}

// Gives what went wrong, if anything did.
RoutineOf<std::string> Fetch(std::string bundleName, std::string url, Callback<float> progress) {
    const std::string versionKey = "AssetBundle_" + bundleName;
    const HttpReply manifest = co_await Ask(url + ".manifest", {}, {});
    // Without a manifest the version that was last loaded is used, so a saved copy still serves
    // when the server cannot be reached. For a bundle that was never loaded, its name stands in as
    // the version.
    const std::string version = manifest.IsOk() ? manifest.text : Preferences::Text(versionKey, bundleName);

    const std::filesystem::path file = FileOf(bundleName, version);
    Own<AssetBundle> bundle = AssetBundle::Open(Files::Read(file).value_or(""));
    // A copy that is missing or does not open is fetched anew.
    if (!bundle) {
        const HttpReply reply = co_await Ask(url, limitsOfBundle, progress);
        if (!reply.IsOk()) co_return reply.error;
        bundle = AssetBundle::Open(reply.text);
        if (!bundle) co_return "this is no bundle";
        // Written only after the reply has opened as a bundle, so a bad reply does not displace an
        // earlier copy. Files of the game are on the device already and need none.
        if (!url.starts_with(onDisk)) KeepOnly(file, reply.text);
    }
    // Saved only after success, because a later load without a manifest goes by this version.
    Preferences::SetText(versionKey, version);
    AssetBundlesLoader::TestAddBundle(bundleName, std::move(bundle));
    co_return "";
}

// Completes the result after a failure too, or those who await it would wait forever. The strings
// are taken by value, as the routine outlives the call that started it.
Routine Load(std::string bundleName, std::string url, Callback<float> progress,
             void (*report)(std::string_view), AsyncResult<bool> result) {
    const std::string error = co_await Fetch(bundleName, url, progress);
    if (!error.empty()) report("Asset Bundles loading error - " + error);
    result.Complete(error.empty());
}

Routine Tell(AsyncResult<bool> isLoaded, Callback<> onLoaded, Callback<> onNotLoaded) {
    (co_await isLoaded ? onLoaded : onNotLoaded)();
}

}

void AssetBundlesLoader::LoadAssetBundle(const std::string& bundleName, const std::string& url,
                                         const Callback<>& onLoaded, const Callback<>& onNotLoaded,
                                         bool isAsync) {
    // The two ways also differ in how they log a failure: the free task reports an error, the one
    // on an object a warning.
    if (isAsync) {
        Routines::StartFree(Tell(PreloadAssetBundle(bundleName, url), onLoaded, onNotLoaded));
        return;
    }
    SceneObject& object = SceneObject::New("Asset Bundle " + bundleName + " loader");
    // The routine runs on this object's component, so the object has to outlast a change of scene
    // during the download.
    Scenes::KeepAcrossLoads(object);
    AssetBundlesLoader& loader = object.Add<AssetBundlesLoader>();
    loader.Start(loader.LoadAssetBundleRoutine(bundleName, url, onLoaded, onNotLoaded));
}

Routine AssetBundlesLoader::LoadAssetBundleRoutine(std::string bundleName, std::string url,
                                                   Callback<> onLoaded, Callback<> onNotLoaded) {
    const AsyncResult<bool> isLoaded;
    // The result is complete once this returns, whether or not the bundle was loaded.
    co_await Load(bundleName, url, {}, &Warning, isLoaded);
    Object().Destroy();
    co_await Tell(isLoaded, onLoaded, onNotLoaded);
}

AsyncResult<bool> AssetBundlesLoader::PreloadAssetBundle(const std::string& bundleName,
                                                         const std::string& url,
                                                         const Callback<float>& progress) {
    const AsyncResult<bool> isLoaded;
    // The task gets a copy of the result and completes it, and the caller learns of it through the
    // one returned here.
    Routines::StartFree(Load(bundleName, url, progress, &Error, isLoaded));
    return isLoaded;
}

Ref<AssetBundle> AssetBundlesLoader::FindBundle(std::string_view bundleName) {
    const auto found = Bundles().find(bundleName);
    return found == Bundles().end() ? nullptr : found->second.get();
}

Ref<Template> AssetBundlesLoader::LoadSceneObjectFromBundle(std::string_view assetName,
                                                            std::string_view bundleName) {
    return LoadAsset<Template>(assetName, bundleName);
}

void AssetBundlesLoader::ReportMissing(std::string_view assetName, const std::type_info& type,
                                       std::string_view bundleName) {
    Error(fmt::format("Failed to load {} {} from {} bundle!", assetName, Errors::TypeName(type), bundleName));
}

std::optional<std::vector<std::string>>
AssetBundlesLoader::GetAllAssetsNamesInBundle(std::string_view bundleName, bool isFullPath) {
    const Ref<AssetBundle> bundle = FindBundle(bundleName);
    if (!bundle) return std::nullopt;
    std::vector<std::string> names = bundle->Paths();
    if (isFullPath) return names;
    // Short names may repeat, as for "pictures/crown.png" and "panels/crown.xml".
    for (std::string& name : names) name = GetAssetName(name);
    return names;
}

std::string AssetBundlesLoader::GetAssetName(std::string_view assetFullPath) {
    return AssetBundle::ShortName(assetFullPath);
}

bool AssetBundlesLoader::CheckForAssetInAssetBundle(std::string_view assetName, std::string_view bundleName) {
    const Ref<AssetBundle> bundle = FindBundle(bundleName);
    return bundle && bundle->Contains(assetName);
}

void AssetBundlesLoader::UnloadBundle(std::string_view bundleName, bool unloadLoadedAssets) {
    const auto found = Bundles().find(bundleName);
    if (found == Bundles().end()) return;
    // The bundle is no longer found by its name but stays in memory with its assets. Otherwise the
    // erase below destroys both.
    if (!unloadLoadedAssets) KeepAssetsOf(std::move(found->second));
    // Comes last because bundleName may point into this very entry, as it does when
    // UnloadAllBundles calls.
    Bundles().erase(found);
}

void AssetBundlesLoader::UnloadAllBundles(bool unloadLoadedAssets) {
    while (!Bundles().empty()) UnloadBundle(Bundles().begin()->first, unloadLoadedAssets);
}

void AssetBundlesLoader::TestAddBundle(const std::string& bundleName, Own<AssetBundle> assetBundle) {
    // Makes an empty place if the name is new. A bundle that was there is kept, since its assets
    // may be in use.
    Own<AssetBundle>& place = Bundles()[bundleName];
    KeepAssetsOf(std::exchange(place, std::move(assetBundle)));
}

void AssetBundlesLoader::Log(std::string_view text) {
    Log::Info("{}{}", logPrefix, text);
}
void AssetBundlesLoader::Warning(std::string_view text) {
    Log::Warning("{}{}", logPrefix, text);
}
void AssetBundlesLoader::Error(std::string_view text) {
    Log::Error("{}{}", logPrefix, text);
}
