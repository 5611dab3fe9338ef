#pragma once
#include "game/bots/Turn.h"

class AiController;

// One rule of play: when it applies, and what it does then. The highest priority is asked first.
class Strategy {
public:
    explicit Strategy(int priority) : priority(priority) {}
    virtual ~Strategy() = default;

    int Priority() const { return priority; }
    virtual bool IsApplicable(const AiController& controller) = 0;
    virtual Turn GetTurn(const AiController& controller) = 0;

private:
    int priority;
};

// Lays the tile that scores most, or else the one that leaves the lowest sum.
class SimpleStrategy : public Strategy {
public:
    using Strategy::Strategy;
    bool IsApplicable(const AiController&) override { return true; }
    Turn GetTurn(const AiController& controller) override;
};

// Does the same, but only when it can score and doesn't overlook that.
class ScoreStrategy : public SimpleStrategy {
public:
    using SimpleStrategy::SimpleStrategy;
    bool IsApplicable(const AiController& controller) override;
};

// Blocks the round when it can.
class BlockStrategy : public Strategy {
public:
    using Strategy::Strategy;
    bool IsApplicable(const AiController& controller) override;
    Turn GetTurn(const AiController& controller) override;
};

// Without a tile that fits it draws until it has one, or passes.
class BoneyardStrategy : public ScoreStrategy {
public:
    using ScoreStrategy::ScoreStrategy;
    bool IsApplicable(const AiController& controller) override;
    Turn GetTurn(const AiController& controller) override;
};

// Opens a round: in a new match with the highest double.
class FirstMoveStrategy : public ScoreStrategy {
public:
    using ScoreStrategy::ScoreStrategy;
    bool IsApplicable(const AiController& controller) override;
    Turn GetTurn(const AiController& controller) override;
};
