#pragma once
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"
#include "game/data/goods/StoreBuyableItem.h"

class FlyingCurrencyTarget;
class Image;
class Text;
class UserData;

// The balance to which a prize flies, in a window that covers all others. It comes up when something was won.
class WonBalance : public Component {
public:
    void Show(StoreBuyableItem won, Ref<Picture> icon);

    void Fields(FieldList& f) override;

private:
    void Count(const UserData& user);

    Ref<FlyingCurrencyTarget> target;
    Ref<Image> icon;
    Ref<Text> number;
    StoreBuyableItem type = StoreBuyableItem::None;
};
