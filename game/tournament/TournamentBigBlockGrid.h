#pragma once
#include "game/menu/cards/BigBlocksGrid.h"

#include <string>

class RoomBlockParameters;

// The tournaments that the server offers, the cheapest first. It is asked for them each time they are looked
// at.
class TournamentBigBlockGrid : public BigBlocksGrid {
public:
    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    void AskForRooms();
    void ShowRooms(const std::string& reply);

    Ref<SceneObject> card; // the example of a tournament's block
};
