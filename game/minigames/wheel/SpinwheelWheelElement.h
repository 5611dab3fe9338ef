#pragma once
#include "engine/scene/Component.h"

class Image;
class LocalizedUIText;
class Text;
struct SpinwheelPrize;

// One sector of the wheel, and what can be won there. Its object is turned about the wheel's centre.
class SpinwheelWheelElement : public Component {
public:
    const SpinwheelPrize* prize = nullptr; // one of the window's

    void Init(const SpinwheelPrize& newPrize);
    void UpdateUI();

    int Angle() const; // in whole degrees, from 0 to 359

    void Fields(FieldList& f) override;

private:
    Ref<Text> label;
    Ref<LocalizedUIText> currency; // its name; chips go without
    Ref<Image> icon;
};
