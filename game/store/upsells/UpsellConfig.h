#pragma once
#include <string>
#include <vector>

// One of the options that an offer lets players choose from.
struct UpsellButtonConfig {
    std::string productId;
    std::vector<std::string> texts; // their keys
};

// What is written in the window of an offer, and what it offers.
struct UpsellConfig {
    std::vector<std::string> texts; // their keys
    std::vector<UpsellButtonConfig> buttons;
};
