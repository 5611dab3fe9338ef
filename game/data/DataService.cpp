#include "game/data/DataService.h"

DataService::DataService()
    : settings(*this),
      room(*this),
      offlineRoom(*this),
      roomsCollection(room, settings) {
    // The game that was chosen in the menu is played in every match.
    match.SetRules(&offlineRoom.DominoType());
}
