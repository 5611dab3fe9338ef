#pragma once
#include "game/basics/IStringParser.h"

class LiveOpsData;

// Takes over the hours in which something gives more.
class BonusLeverParser : public IStringParser {
public:
    explicit BonusLeverParser(LiveOpsData& liveOps) : liveOps(liveOps) {}

    bool TryParse(std::string_view response) override;

private:
    LiveOpsData& liveOps;
};
