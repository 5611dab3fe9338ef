#pragma once
#include <cstdint>
#include <string>

// A pack of chips, and how many times the usual chips it has.
struct NextRoomProductView {
    std::string id;
    int chipsMultiplier = 0;
    std::uint64_t chipsAmount = 0;
};

// A pack with which the player could enter a better room, and that room.
struct NextRoomView {
    NextRoomProductView productView;
    std::string room;
};
