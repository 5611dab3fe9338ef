/*
 * Stores the chosen room template with a log line and names the values of the choice for a
 * FieldList.
 */
#include "game/data/rooms/ChooseRoomData.h"

#include "game/basics/LogProvider.h"

// RoomData::SaveRoomData looks for this id among the server's rooms, so it has to equal a room's
// _id exactly for that room to be found.
void ChooseRoomData::SetTemplateId(std::string_view id) {
    LogProvider::GetLogger("ChooseRoomData").Debug("template-id = {}", id);
    templateId = id;
}

void ChooseRoomData::Fields(FieldList& f) {
    f("token", token);
    f("templateId", templateId);
    f("isFast", isFast);
    f("flow", flow);
    f("flow942", flow942);
    f("flow782", flow782);
    f("flow1775", flow1775);
    f("flow1823", flow1823);
    f("flow2252", flow2252);
    f("flow2239", flow2239);
    f("flow2239ThresholdLimitMultiplier", flow2239ThresholdLimitMultiplier);
    f("flow2239TargetMultiplier", flow2239TargetMultiplier);
    f("flow2239RoomConfig", flow2239RoomConfig);
    f("flow2239AlgorithmMin", flow2239AlgorithmMin);
    f("flow2239AlgorithmMax", flow2239AlgorithmMax);
    f("flow2239AlgorithmVariance", flow2239AlgorithmVariance);
    f("flow2239ProbabilitiesMultiplier", flow2239ProbabilitiesMultiplier);
}
