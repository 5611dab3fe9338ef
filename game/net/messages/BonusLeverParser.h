#pragma once
#include "game/basics/IStringParser.h"
#include "game/data/LiveOpsData.h"

#include <optional>
#include <string_view>

// Takes over the hours in which something gives more.
class BonusLeverParser : public IStringParser {
public:
    explicit BonusLeverParser(LiveOpsData& liveOps) : liveOps(liveOps) {}

    bool TryParse(std::string_view response) override;
    static std::optional<LiveOpsData::Type> TypeOf(std::string_view text); // "0" and the like

private:
    LiveOpsData& liveOps;
};
