#pragma once
#include "game/data/IData.h"

class TournamentData : public IData {
public:
    bool IsTournamentInitialized = false; // one of its matches has started

    void Reset() override { IsTournamentInitialized = false; }
};
