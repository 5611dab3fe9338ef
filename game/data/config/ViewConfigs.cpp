/*
 * Names the stored fields of the three configurations that can be set from outside. Each Item has
 * its own Fields, which describes one entry of the list that its owner hands over as "items".
 */
#include "game/data/config/ViewConfigs.h"

void BeforeMatchmakingSpinwheelViewConfig::Item::Fields(FieldList& f) {
    f("type", type);
    f("amount", amount);
    f("weight", weight);
}

void BeforeMatchmakingSpinwheelViewConfig::Fields(FieldList& f) {
    f("sceneType", sceneType);
    f("items", items);
    f("waitingTime", waitingTime);
}

void RouletteFreeChipsConfig::Item::Fields(FieldList& f) {
    f("amount", amount);
}

void RouletteFreeChipsConfig::Fields(FieldList& f) {
    f("items", items);
}

void ResultRefundConfig::Fields(FieldList& f) {
    f("scene", scene);
    f("value", value);
}
