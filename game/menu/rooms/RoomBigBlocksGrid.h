#pragma once
#include "engine/scene/Callback.h"
#include "game/data/DominoMatchType.h"
#include "game/data/rooms/SceneType.h"
#include "game/menu/cards/BigBlocksGrid.h"

#include <optional>

class ChooseRoomData;
class RoomBlockParameters;
class RoomData;
struct RoomPromotionInfo;
struct RoomFromServerData;

// The rooms for two players, or those for four, by their wagers. The one in the middle is seen behind them.
// It opens at the room that suits the player, or at one that somebody asked for.
class RoomBigBlocksGrid : public BigBlocksGrid {
public:
    bool startMatchImmediately = false; // in the room that it opens at
    std::optional<SceneType> showAtOpenNextTime;
    DominoMatchType game = DominoMatchType::AllFive; // whoever opens it says which

    ::WindowType WindowType() const override;

    // Tells of the choice, in place of beginning a match. Without a callback matches begin.
    void Filter(const Callback<const ChooseRoomData&>& newOnSelect);
    // Shows those for as many players as this one.
    void SetSelectedRoom(const RoomData& data);
    // The same, at the room of this theme.
    void SetScrollToRoom(const RoomPromotionInfo& wanted, DominoMatchType newGame = DominoMatchType::AllFive);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void Open();
    void OpenWhereWanted();
    void StartMatchIn(SceneType type);
    void SetupRoomBlocks();
    void Refresh();
    std::vector<RoomFromServerData> OfferedRooms() const;
    Ref<RoomBlockParameters> RoomAt(std::size_t index) const;
    Ref<RoomBlockParameters> CurrentRoom() const;
    int IndexOf(SceneType type) const;
    int BestRoom() const;
    void OpenAt(int index);
    Routine AskForRooms();
    Routine HideLoading();

    Ref<SceneObject> card; // the example of a room's block
    Callback<const ChooseRoomData&> onSelect;
};
