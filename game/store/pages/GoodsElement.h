#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string>
#include <string_view>

class Button;
class Image;
class Text;
enum class CurrencyType : std::uint8_t;

// One of the things that the store sells for chips or gold bones: its price, or a check once it is the
// player's.
class GoodsElement : public Component {
public:
    virtual const std::string& Id() const = 0;
    bool IsOwned() const { return isOwned; }
    void SetOwned();

    void Fields(FieldList& f) override;

protected:
    void SetBuyable(std::string_view price, CurrencyType currency);
    // Gold bones are shown if it has both prices.
    void SetBuyable(int goldBones, int chips);

private:
    Routine FadeToOwned();

    Ref<SceneObject> priceBlock;
    Ref<Text> costText;
    Ref<Image> priceIcon;
    Ref<SceneObject> ownBlock;
    Ref<Image> backBlock; // takes on the colour of what is owned
    Ref<Button> button;
    bool isOwned = false;
};

// The same, as the server describes it.
template<class Data>
class GoodsElementOf : public GoodsElement {
public:
    Event<const Data&> OnClick;

    const std::string& Id() const override { return data._id; }
    void OnButtonPressed() {
        if (!IsOwned()) OnClick.Raise(data);
    }

    void Fields(FieldList& f) override {
        GoodsElement::Fields(f);
        f.Action("OnButtonPressed", &GoodsElementOf::OnButtonPressed);
    }

protected:
    Data data;
};
