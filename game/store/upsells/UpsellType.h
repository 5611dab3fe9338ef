/*
 * Tells offers apart by what they are about.
 */
#pragma once
#include <cstdint>

// What is offered.
enum class UpsellType : std::uint8_t {
    DominoChips,
    GoldBones,
    Tokens,
    SorryLoser,
    NoAds,
    RateUs,
    NextRoom,
    ChristmasOffer
};
