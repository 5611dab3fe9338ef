/*
 * Passes a tap through three layers: the view binds its buttons to the view model's commands,
 * these call the model, and the model runs one of the two callbacks it was given.
 */
#pragma once
#include "engine/scene/Callback.h"
#include "engine/ui/Command.h"
#include "engine/ui/Window.h"

#include <utility>

class Button;

// The question whether the player likes the game. If so, the store asks him for stars.
class RateUsModel {
public:
    RateUsModel(Callback<> success, Callback<> failure)
        : success(std::move(success)),
          failure(std::move(failure)) {}

    void RateUs() const;
    void RateUsLater() const { failure(); }

private:
    Callback<> success, failure;
};

class RateUsViewModel : public Host {
public:
    explicit RateUsViewModel(RateUsModel newModel) : model(std::move(newModel)) {}

    // Both commands hold this, so they work only as long as the view model lives at the same
    // address.
    Command rateUsCommand{[this] { model.RateUs(); }};
    Command rateUsLaterCommand{[this] { model.RateUsLater(); }};

private:
    RateUsModel model;
};

class RateUsView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Ref<Button> bttnRateUs;
    Ref<Button> bttnClose;
};
