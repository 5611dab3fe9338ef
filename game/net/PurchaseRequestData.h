#pragma once
#include "engine/scene/Fields.h"

#include <string>

// What a player buys from the server, and what he pays with.
struct PurchaseRequestData {
    std::string token;
    std::string whatToPay;
    std::string whatToBuy;
    std::string id;
    std::string buyId;
    int amount = 0;
    std::string content;

    void Fields(FieldList& f) {
        f("token", token);
        f("whatToPay", whatToPay);
        f("whatToBuy", whatToBuy);
        f("id", id);
        f("buyId", buyId);
        f("amount", amount);
        f("content", content);
    }
};
