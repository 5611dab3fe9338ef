#pragma once
#include "engine/scene/Callback.h"
#include "game/store/panels/UIPanelHandler.h"
#include "game/ui/dialogs/DialogBehavior.h"

#include <vector>

struct ProductView;

// The dialog around an upsell screen that came from a server. There is one, which is shown again and again.
class UpsellView : public DialogBehavior {
public:
    Callback<> OnClose; // once, whoever closes it

    void SetPanel(Ref<UIPanelHandler> panel);
    Ref<UIPanelHandler> UpsellPanel() const { return upsellPanel; }
    void Init(); // the panel's texts, and the buttons that each has
    void SetupProductViews(const std::vector<ProductView>& products);
    void HideUnusedButtons() { upsellPanel->HideUnusedButtons(); }

    void ShowDialog() override;
    void HideDialog() override;

    void Fields(FieldList& f) override;

private:
    void OpenPrivacyAndTerms();

    Ref<SceneObject> uiPanelParrent;
    Ref<UIPanelHandler> upsellPanel;
};
