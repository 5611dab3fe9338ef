#pragma once
#include "game/store/upsells/IUpsellDialog.h"
#include "game/ui/theme/CheckInternetConnectionButton.h"

class Animator;
class Text;
enum class WindowType : std::uint8_t;

// Hangs beside the rooms and offers a pack of chips with which a better one opens. It shows at every third
// visit, while there is such a pack.
class NewRoomsOfferBanner : public CheckInternetConnectionButton, public IUpsellDialog {
public:
    ::UpsellType UpsellType() const override { return UpsellType::DominoChips; }
    UniversalDialogType DialogType() const override { return UniversalDialogType::NewRoomsOffer; }

    void OnClick();

    bool ShouldBeDisplayed() const override;
    bool CheckCounter() const; // whether there is a pack this time; then it is written here
    void SetButtonOff() override;
    void SetButtonOn() override;

    void Fields(FieldList& f) override;

protected:
    void Subscribe() override;

private:
    void OnScreenSwitchedHandler(WindowType) { UpdateState(); }

    Ref<Text> multiplierText;
    Ref<Text> chipsAmountText;
    Ref<Animator> animator;
};
