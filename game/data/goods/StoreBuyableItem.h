#pragma once
#include <cstdint>

// What can be bought, won, given and paid with.
enum class StoreBuyableItem : std::uint8_t {
    Item,
    Avatar,
    ChatPack,
    GoldBones,
    DominoChips,
    RealCash,
    Token,
    BoneSkin,
    Bundle,
    None,
    PremiumSpin,
    NoAds,
    SecretPack,
    Bundle_new,
    Bundle_982,
    Experience
};
