#pragma once
#include "game/bots/Settings.h"
#include "game/bots/Turn.h"

#include <memory>
#include <optional>
#include <vector>

class MatchData;
class SimplePlayerInfo;
class Strategy;

// Decides what a bot does in its turn. It has a few rules of play in their order, and the first one that
// applies to the match as it stands decides alone.
class AiController {
public:
    // Opens, draws, blocks, scores, or lays what is cheapest.
    static AiController CreateDefault();
    static AiController Create(std::vector<std::unique_ptr<Strategy>> strategies);

    AiController(AiController&&) noexcept;
    ~AiController();

    void SetSettings(const Settings& newSettings) { settings = &newSettings; }
    // The bot is whoever is to move. Tiles that it draws change hands at once.
    void SetDescription(MatchData& data);
    std::optional<Turn> GetTurn();

    const Settings& PresentSettings() const { return *settings; }
    MatchData& Match() const { return *matchData; }
    SimplePlayerInfo& PlayerInfo() const { return *playerInfo; }

private:
    explicit AiController(std::vector<std::unique_ptr<Strategy>> strategies);

    std::vector<std::unique_ptr<Strategy>> strategies;
    const Settings* settings = nullptr;
    MatchData* matchData = nullptr;
    SimplePlayerInfo* playerInfo = nullptr;
};
