/*
 * Fills the window of an offer from a configuration of text keys. The model translates a copy of
 * it once, the view writes the results into its fields by position, and the close button runs the
 * view model's command, which hides the window through the window service.
 */
#include "game/store/upsells/NoAdsUpsellView.h"

#include "engine/ui/Bind.h"
#include "engine/ui/Text.h"
#include "game/services/Services.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/windows/WindowService.h"

#include <algorithm>

namespace {

// Stops at the shorter list: texts too many are dropped, and fields too many keep what they have.
void Write(const std::vector<Ref<Text>>& fields, const std::vector<std::string>& texts) {
    for (std::size_t i = 0; i < std::min(fields.size(), texts.size()); ++i) fields[i]->text = texts[i];
}

}

NoAdsUpsellModel::NoAdsUpsellModel(const UpsellConfig& config, const LocalizationService& localizationService)
    : config(config) {
    // Each key is overwritten by its text. "this->" matters below, since the parameter of the same
    // name is the caller's constant one.
    const auto localize = [&](std::vector<std::string>& keys) {
        for (std::string& key : keys) key = localizationService.GetString(key);
    };
    localize(this->config.texts);
    for (UpsellButtonConfig& button : this->config.buttons) localize(button.texts);
}

void NoAdsUpsellModel::CloseUpsell() const {
    Services::Get<WindowService>()->HideNoAdsUpsell();
}

void NoAdsUpsellView::Fields(FieldList& f) {
    Window::Fields(f);
    f("texts", texts);
    f("buttons", buttons);
    f("closeButton", closeButton);
}

void NoAdsUpsellView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<NoAdsUpsellViewModel>("viewModel");
    Write(texts, viewModel->Config().texts);
    const std::vector<UpsellButtonConfig>& options = viewModel->Buttons();
    for (std::size_t i = 0; i < std::min(buttons.size(), options.size()); ++i) {
        Write(buttons[i].texts, options[i].texts);
    }
    Bind(viewModel->CloseUpsell, closeButton);
}
