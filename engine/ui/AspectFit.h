#pragma once
#include "engine/ui/Arranger.h"

#include <cstdint>
#include <tuple>

// Keeps its object's width in proportion to its height.
class AspectFit : public Arranger {
public:
    enum class Mode : std::uint8_t {
        Inside, // as large as fits into the parent
        Cover,  // as small as covers the parent
        Width,  // the width follows the height
        Height, // the height follows the width
    };

    Mode mode = Mode::Inside;
    float ratio = 1; // width / height

    void Fields(FieldList& f) override;

protected:
    bool IsOutdated() override;
    void Arrange() override;

private:
    std::tuple<Mode, float> arranged;
};
