#pragma once
#include "game/data/config/ConfigPW2239Room.h"

#include <string>
#include <string_view>
#include <vector>

// The player's choice of a room, as the server is told. The texts of the experiments are filled in when it is
// sent.
class ChooseRoomData {
public:
    std::string token;
    bool isFast = false;
    std::string flow;
    std::string flow942;
    std::string flow782;
    int flow1775 = 0;
    std::string flow1823;
    std::vector<int> flow2252;
    std::string flow2239;
    std::string flow2239ThresholdLimitMultiplier;
    std::string flow2239TargetMultiplier;
    ConfigPW2239Room flow2239RoomConfig;
    std::string flow2239AlgorithmMin;
    std::string flow2239AlgorithmMax;
    std::string flow2239AlgorithmVariance;
    std::string flow2239ProbabilitiesMultiplier;

    const std::string& TemplateId() const { return templateId; }
    void SetTemplateId(std::string_view id);

    void Fields(FieldList& f);

private:
    std::string templateId;
};
