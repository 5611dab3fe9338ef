/*
 * Shows an offer whose panel comes from an asset bundle. The bundle is loaded ahead once the
 * environment is set, and a request to show waits a limited time for it. Then the panel is found
 * by its id or replaced by the fallback, put into the one lasting view and filled with the
 * products of the remote configuration. A request is refused with false, or accepted and carried
 * on in a routine, which runs the close action itself if nothing can be shown in the end.
 */
#include "game/store/upsells/UpsellManager.h"

#include "engine/App.h"
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Template.h"
#include "engine/store/Files.h"
#include "engine/text/Log.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/IEnvironmentService.h"
#include "game/services/Services.h"
#include "game/store/panels/AssetBundlesLoader.h"
#include "game/store/panels/UIPanelHandler.h"
#include "game/store/upsells/UpsellButtonIdentifier.h"
#include "game/store/upsells/UpsellView.h"

#include <algorithm>

namespace {

// A bundle that takes longer serves the next time.
constexpr double longestWait = 3;

std::string NameOf(const Template& panel) {
    return AssetBundlesLoader::GetAssetName(panel.ResourcePath());
}

// A service that is not there yet counts as not set, so LoadAhead goes on waiting.
bool IsEnvironmentSet() {
    const Ref<IEnvironmentService> environment = Services::Get<IEnvironmentService>();
    return environment && environment->IsSet();
}

}

void UpsellManager::Fields(FieldList& f) {
    f("parentTransformForUpsellView", parentTransformForUpsellView);
    f("upsellViewTemplate", upsellViewTemplate);
    f("fallbackPanel", fallbackPanel);
}

void UpsellManager::Started() {
    // Only the first manager gets a view and loads the bundle; another one stops here.
    if (Instance) return;
    Instance = this;
    currentUpsellView = upsellViewTemplate->Create(parentTransformForUpsellView).Get<UpsellView>();
    Start(LoadAhead());
}

// --- The bundle

// Where the bundles are is known with the environment.
Routine UpsellManager::LoadAhead() {
    co_await Until(&IsEnvironmentSet);
    PrepareUpsell({});
}

bool UpsellManager::IsBundleLoaded() const {
    return AssetBundlesLoader::CheckForAssetBundle(upsellBundleName);
}

void UpsellManager::PrepareUpsell(const Callback<>& action) {
    // The action may run within this call, if the bundle is there, or later. It also runs when
    // loading fails, so it must not take the bundle for granted.
    IsBundleLoaded() ? action() : LoadBundle(false, action);
}

void UpsellManager::LoadBundle(bool fromStreamingAssets, const Callback<>& action) {
    Log::Info("[UpsellManager] load bundle {}", fromStreamingAssets ? "locally" : "remotely");
    const std::string url = GetUrl(fromStreamingAssets);
    Log::Info("Downloading bundles from: {}", url);
    // A failed download is followed by one try with the local copy, and a failure there ends the
    // loading. The action therefore waits for two tries at most. It is captured by value, since
    // the answer may come after this call has returned.
    const auto tryOther = [=, this] {
        fromStreamingAssets ? FinishLoading(false, action) : LoadBundle(true, action);
    };
    AssetBundlesLoader::LoadAssetBundle(std::string(upsellBundleName), url,
                                        {this, [=, this] { FinishLoading(true, action); }}, {this, tryOther},
                                        false);
}

void UpsellManager::FinishLoading(bool isLoaded, const Callback<>& action) {
    Log::Info("[UpsellManager] load bundles: success = {}", isLoaded ? "True" : "False");
    action();
}

std::string UpsellManager::GetUrl(bool fromStreamingAssets) const {
    if (fromStreamingAssets)
        return fmt::format("file://{}/AssetBundles/android/{}", Files::ResourceFolder().string(),
                           upsellBundleName);
    // Nothing is put between the base address and "bundles/", so the base has to end with a slash.
    // The version of the app is part of the path, so each version has its own folder.
    return fmt::format("{}bundles/{}/android/{}", Services::Get<SettingsDataMock>()->AssetsUrl(),
                       App::Version(), upsellBundleName);
}

// --- The screen

bool UpsellManager::ShowUpsellByRemoteConfig(const Callback<>& afterBuy, const Callback<>& closePressAction,
                                             const Callback<>& buyPressAction) {
    return PrepareAndShowUpsell(Services::Get<IDataService>()->RemoteConfig().StoreUpsellVariant, afterBuy,
                                closePressAction, buyPressAction);
}

bool UpsellManager::PrepareAndShowUpsell(const std::string& id, const Callback<>& afterBuy,
                                         const Callback<>& closePressAction,
                                         const Callback<>& buyPressAction) {
    // FindProducts comes last and also fills productViews. When this returns false, none of the
    // three callbacks has been or will be called.
    if (showing || currentUpsellView->IsShown() || !FindProducts()) return false;
    showing = Start(ShowWhenPrepared(id, afterBuy, closePressAction, buyPressAction));
    return true;
}

// The parameters are taken by value because the routine goes on after its caller has returned,
// when references could point to nothing.
Routine UpsellManager::ShowWhenPrepared(std::string id, Callback<> afterBuy, Callback<> closePressAction,
                                        Callback<> buyPressAction) {
    const AsyncResult<> prepared;
    PrepareUpsell({this, [prepared] { prepared.Complete(); }});
    const double end = Clock::RealTime() + longestWait;
    // If the bundle was loaded already, the result is complete by now and there is no wait.
    // Otherwise it ends with the loading or after three seconds, whichever is first, and the
    // screen is made from what is there.
    if (prepared.IsPending())
        co_await Until([=] { return !prepared.IsPending() || Clock::RealTime() > end; });
    UpdateCurrentUpsell(id);
    // The caller was told true before, so closing is how he learns that no screen came.
    if (!ShowUpsell(afterBuy, closePressAction, buyPressAction)) closePressAction();
}

void UpsellManager::UpdateCurrentUpsell(const std::string& id) {
    Ref<Template> upsell = FindUpsell(id);
    Ref<UIPanelHandler> panel = CreatePanel(upsell);
    if (panel) {
        // Kept once, and only after a panel could be made from it, so that FindUpsell need not
        // load it from the bundle again.
        if (std::ranges::find(allAvailableUpsells, upsell) == allAvailableUpsells.end())
            allAvailableUpsells.push_back(upsell);
    } else {
        Log::Error("Missing upsellpanel prefab! We use fallback");
        // The fallback is not added to the available ones. currentUpsellId becomes its name then,
        // not the id that was asked for.
        upsell = fallbackPanel;
        panel = CreatePanel(upsell);
    }
    // The old panel goes only when the new one has been made. The view lasts and gets the new
    // panel before Init.
    if (currentUpsellPanelInstance) currentUpsellPanelInstance->Object().Destroy();
    currentUpsellPanelInstance = panel;
    currentUpsellView->SetPanel(panel);
    currentUpsellView->Init();
    currentUpsellId = NameOf(*upsell);
}

Ref<Template> UpsellManager::FindUpsell(const std::string& id) {
    // Entries that have become null are passed over. The id has to equal the asset's name, or the
    // template is loaded from the bundle.
    const auto known = std::ranges::find_if(
        allAvailableUpsells, [&](const Ref<Template>& upsell) { return upsell && NameOf(*upsell) == id; });
    return known == allAvailableUpsells.end()
               ? AssetBundlesLoader::LoadSceneObjectFromBundle(id, upsellBundleName)
               : *known;
}

// None if it is no panel that the game can fill and the player can close.
Ref<UIPanelHandler> UpsellManager::CreatePanel(Ref<Template> panel) const {
    if (!panel) return nullptr;
    SceneObject& object = panel->Create(&currentUpsellView->Object());
    const Ref<UIPanelHandler> handler = object.Get<UIPanelHandler>();
    // The empty callback is a test: the call is false if the panel has no close button. A panel
    // that fails is destroyed again, so that it does not stay inside the view.
    if (handler && handler->SetupButtonCallback(std::string(UpsellButtonIdentifier::CloseButtonId), {}))
        return handler;
    object.DestroyNow();
    return nullptr;
}

bool UpsellManager::FindProducts() {
    const std::vector<RemoteStoreProduct>& products =
        Services::Get<IDataService>()->RemoteConfig().StoreProducts;
    // Replaced at each call, so the views follow the configuration of the moment.
    productViews = std::vector<ProductView>(products.begin(), products.end());
    if (productViews.empty()) Log::Info("Upsell Manager: upsell can not be shown, no products found!");
    return !productViews.empty();
}

bool UpsellManager::ShowUpsell(const Callback<>&, const Callback<>& closePressAction, const Callback<>&) {
    // Asked again, since the configuration may have changed during the wait.
    if (!FindProducts()) return false;
    Log::Info("============SHOW UPSELL=======");
    Log::Info("Upsell products: {}", productViews.size());
    currentUpsellView->SetupProductViews(productViews);
    // Has to follow the setup of the products, because a button counts as unused until it is set
    // up. With two products on a panel for three, hiding first would take away the buttons of
    // those two as well.
    currentUpsellView->HideUnusedButtons();
    // Set before the dialog is shown, so that no closing can be missed.
    currentUpsellView->OnClose = closePressAction;
    currentUpsellView->ShowDialog();
    return true;
}
