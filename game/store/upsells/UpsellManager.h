#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "game/store/offers/ProductView.h"

#include <string>
#include <string_view>
#include <vector>

class Template;
class UIPanelHandler;
class UpsellView;

// Shows the upsell screen that the remote configuration names. The screens come in a bundle from the server,
// so that they can change without a new version of the game; one such bundle comes with the game, and one
// screen stands in for those that neither has.
class UpsellManager : public Component {
public:
    static inline Ref<UpsellManager> Instance;
    static constexpr std::string_view upsellBundleName = "upsells";

    // Both are false if there is nothing to choose from, or a screen is open already; none of the callbacks
    // comes then. Otherwise closePressAction comes when the player has closed the screen.
    bool ShowUpsellByRemoteConfig(const Callback<>& afterBuy, const Callback<>& closePressAction,
                                  const Callback<>& buyPressAction);
    bool PrepareAndShowUpsell(const std::string& id, const Callback<>& afterBuy,
                              const Callback<>& closePressAction, const Callback<>& buyPressAction);

    bool IsBundleLoaded() const;
    // The action comes when the bundle is there, or cannot be had.
    void PrepareUpsell(const Callback<>& action);
    std::string GetUrl(bool fromStreamingAssets) const;

    void UpdateCurrentUpsell(const std::string& id);
    const std::string& CurrentUpsellId() const { return currentUpsellId; } // the one that stands in, if so
    // False if there is nothing to choose from.
    bool ShowUpsell(const Callback<>& afterBuy, const Callback<>& closePressAction,
                    const Callback<>& buyPressAction);

    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    Routine LoadAhead();
    Routine ShowWhenPrepared(std::string id, Callback<> afterBuy, Callback<> closePressAction,
                             Callback<> buyPressAction);
    void LoadBundle(bool fromStreamingAssets, const Callback<>& action);
    void FinishLoading(bool isLoaded, const Callback<>& action);
    Ref<Template> FindUpsell(const std::string& id);
    Ref<UIPanelHandler> CreatePanel(Ref<Template> panel) const;
    bool FindProducts();

    Ref<SceneObject> parentTransformForUpsellView;
    Ref<Template> upsellViewTemplate;
    Ref<Template> fallbackPanel;

    std::vector<Ref<Template>> allAvailableUpsells; // that were shown before
    std::string currentUpsellId;
    Ref<UIPanelHandler> currentUpsellPanelInstance;
    Ref<UpsellView> currentUpsellView;
    std::vector<ProductView> productViews;
    Handle showing; // while the bundle is awaited
};
