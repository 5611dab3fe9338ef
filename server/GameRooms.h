#pragma once
#include <string_view>
#include <vector>

// A room to play in, as the server offers it: with two players or with four, or a tournament of eight.
struct GameRoom {
    std::string_view templateId;
    std::string_view name; // as the game's rooms are called
    std::string_view ring; // for winning here
    int players;
    int wager;
    int pointsToWin;
    int level; // that opens it
    bool isTournament = false;

    static constexpr int winsForRing = 5;
    static constexpr std::string_view ofNewPlayers = "573586ead33b868bc1134654"; // its template

    // Of each player's wager the house keeps a tenth, but for tournaments. The free room gives a little to
    // those who have nothing.
    double PrizeMultiplier() const;
    int Prize() const;

    // Tournaments come last: games count them among the rooms for four.
    static const std::vector<GameRoom>& All();
    // Null if there is none.
    static const GameRoom* Find(std::string_view templateId);
};
