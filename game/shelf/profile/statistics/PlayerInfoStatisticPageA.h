#pragma once
#include "game/profile/statistics/PlayerInfoStatisticPageBase.h"

class PlayerInfoBonesBlock;

// A page with the tile skins. All else on it keeps itself up to date.
class PlayerInfoStatisticPageA : public PlayerInfoStatisticPageBase {
public:
    Ref<PlayerInfoBonesBlock> bones;

    void Fields(FieldList& f) override;

protected:
    void Init() override;
};
