#pragma once
#include "engine/scene/Tween.h"
#include "engine/ui/Window.h"

#include <glm/vec2.hpp>
#include <string>
#include <string_view>

class Button;
class LocalizationService;
class Text;
class UserData;

// Leads from the menu to playing without ads.
class NoAdsBannerModel {
public:
    static constexpr std::string_view key = "special_offer_chip_bonus";

    explicit NoAdsBannerModel(const LocalizationService& localizationService);

    const std::string& Header() const { return header; }
    void OpenNoAdsUpsell() const;

private:
    std::string header;
};

class NoAdsBannerViewModel : public Host {
public:
    explicit NoAdsBannerViewModel(NoAdsBannerModel model) : model(std::move(model)) {}

    const std::string& Header() const { return model.Header(); }
    void OpenNoAdsUpsell() { model.OpenNoAdsUpsell(); }

private:
    const NoAdsBannerModel model;
};

// Slides in from below its place, and back. It is gone at once when the player has become a VIP.
class NoAdsBannerView : public Window, public IWindowAnimation {
public:
    AsyncResult<> Play() override; // to its place, or away from it

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void OnCreate(const Bundle& bundle) override;

private:
    void TakeUser(const UserData& user);
    void SetDistance(float below); // from its place
    float LongestDistance() const;

    Ref<Button> button;
    Ref<Text> txtHeader;
    glm::vec2 restingPlace{0};
    float distance = 0;
    Tween slide;
};
