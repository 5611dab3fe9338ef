#pragma once

struct RatingScreenDataElement;

// A screen with leaders. A tap on one of them tells more of him.
class ILeaderboard {
public:
    virtual ~ILeaderboard() = default;

    virtual void ShowPlayerPanel(const RatingScreenDataElement& row) = 0;
    virtual void HidePlayerPanel() = 0;
};
