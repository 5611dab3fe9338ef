#include "game/data/DataService.h"

DataService::DataService()
    : settings(*this),
      room(*this),
      offlineRoom(*this),
      roomsCollection(room, settings) {
    match.SetRules(&offlineRoom.DominoType());
}
