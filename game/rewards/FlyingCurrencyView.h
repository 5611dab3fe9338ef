#pragma once
#include "engine/ui/Window.h"
#include "game/data/config/ViewConfigs.h"

#include <utility>

class Image;
class Text;

struct FlyingCurrencyModel {
    FlyingCurrencyViewConfig::Item config;
};

class FlyingCurrencyViewModel : public Host {
public:
    explicit FlyingCurrencyViewModel(FlyingCurrencyModel model) : model(std::move(model)) {}

    const FlyingCurrencyViewConfig::Item& Config() const { return model.config; }

private:
    const FlyingCurrencyModel model;
};

// What was won swings into the middle of the screen, flies to its counter, and is gone.
class FlyingCurrencyView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    void ShowItem(const FlyingCurrencyViewConfig::Item& item);
    void Fly(glm::vec2 counter);
    void DismissNow() { Dismiss(); }

    Ref<SceneObject> container; // of all that moves
    Ref<Image> imgCurrency;
    Ref<Text> txtValue;
};
