#pragma once
#include "engine/scene/SceneObject.h"

#include <string>
#include <string_view>

class SimplePlayerInfo;
class TournamentPlayerUI;

// A table in the bracket of a tournament: the two who play there. Whoever has a seat keeps it until he is
// removed.
class TournamentInfoPageCouple : public Component {
public:
    std::string firstId; // of the player in the upper seat
    std::string secondId;

    void InitFirst(const SimplePlayerInfo& player);
    void InitSecond(const SimplePlayerInfo& player);
    void RemoveFirst();
    void RemoveSecond();

    bool Has(std::string_view playerId) const;
    void MarkLosers(std::string_view winnerId); // all but him
    void ShowOwn(bool isOwn);                   // the player himself plays here

    void Fields(FieldList& f) override;

private:
    Ref<TournamentPlayerUI> topPlayer;
    Ref<TournamentPlayerUI> bottomPlayer;
    Ref<SceneObject> ownBorder;
};
