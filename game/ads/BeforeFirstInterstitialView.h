#pragma once
#include "engine/scene/Callback.h"
#include "engine/ui/Command.h"
#include "engine/ui/Window.h"

#include <utility>

class Button;

// What a player reads before his first ad between two screens. Either button leads on to it.
class BeforeFirstInterstitialModel {
public:
    explicit BeforeFirstInterstitialModel(Callback<> press) : press(std::move(press)) {}

    void Press() const { press(); }

private:
    Callback<> press;
};

class BeforeFirstInterstitialViewModel : public Host {
public:
    explicit BeforeFirstInterstitialViewModel(BeforeFirstInterstitialModel newModel)
        : model(std::move(newModel)) {}

    Command pressCommand{[this] { model.Press(); }};

private:
    BeforeFirstInterstitialModel model;
};

class BeforeFirstInterstitialView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Ref<Button> bttnClose;
    Ref<Button> bttnOk;
};
