#pragma once
#include "engine/scene/Component.h"

#include <cstdint>

class Image;
class Picture;
class Text;

// How much there is of a currency. It is not seen if there is nothing.
class AmountView : public Component {
public:
    void Show(std::uint64_t newAmount);
    void Show(std::uint64_t newAmount, Ref<Picture> currency);
    void CountUp(); // from 0

    void Fields(FieldList& f) override;

private:
    Ref<Image> icon;
    Ref<Text> number;
    std::uint64_t amount = 0;
};
