#pragma once
#include "engine/scene/Component.h"

#include <string>
#include <vector>

class Text;

// Shows whoever works on a view how it bears Portuguese and Spanish: all texts around it become a third
// longer.
class LongTexts : public Component {
public:
    void Lengthen(bool isLong);

    void Fields(FieldList& f) override;

private:
    struct Shortened {
        Ref<Text> text;
        std::string original;
    };
    std::vector<Shortened> changed;
};
