#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

// Recommends a room to play in.
class ZezedaRiravDialog : public UniversalDialog {
public:
    Callback<int> OnPlayPressed; // with the number of players, if he was asked for it
    Callback<> OnClosePressed;

    void ShowDialog() override;
    void OnPlayPress(int playerCount);
    void OnClosePress();

    void Fields(FieldList& f) override;

private:
    void Count(std::string_view what) const;

    std::string event; // what counts how often it is shown and pressed
};

// By itself, or since the player came by a link or a message to his phone.
class ZezedaRiravInterstitialDialog : public ZezedaRiravDialog {};
class ZezedaRiravPushDialog : public ZezedaRiravDialog {};
