#pragma once
#include <string>
#include <vector>

// One of the products that an offer lets players choose from.
struct UpsellButtonConfig {
    std::string productId;
    std::vector<std::string> texts; // their keys
    std::string localizedPrice;
};

// What is written in the window of an offer, and what it sells.
struct UpsellConfig {
    std::string offeringId;
    std::vector<std::string> texts; // their keys
    std::vector<UpsellButtonConfig> buttons;
};
