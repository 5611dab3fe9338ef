#pragma once
#include "engine/ui/Command.h"
#include "engine/ui/Window.h"
#include "game/store/upsells/UpsellConfig.h"

#include <vector>

class Button;
class LocalizationService;
class Text;

// Playing without ads. What is written there, and how many options there are, depends on the player.
class NoAdsUpsellModel {
public:
    // The configuration has the keys of its texts.
    NoAdsUpsellModel(const UpsellConfig& config, const LocalizationService& localizationService);

    const UpsellConfig& Config() const { return config; }
    void CloseUpsell() const; // whoever waits for it is told then

private:
    UpsellConfig config; // with the texts themselves
};

class NoAdsUpsellViewModel : public Host {
public:
    explicit NoAdsUpsellViewModel(NoAdsUpsellModel model) : model(std::move(model)) {}

    const UpsellConfig& Config() const { return model.Config(); }
    const std::vector<UpsellButtonConfig>& Buttons() const { return model.Config().buttons; }

    Command CloseUpsell{[this] { model.CloseUpsell(); }};

private:
    const NoAdsUpsellModel model;
};

class NoAdsUpsellView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    // The place of an option.
    struct UpsellButton {
        std::vector<Ref<Text>> texts;

        void Fields(FieldList& f) { f("texts", texts); }
    };

    std::vector<Ref<Text>> texts;
    std::vector<UpsellButton> buttons;
    Ref<Button> closeButton;
};
