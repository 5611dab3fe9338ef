#pragma once
#include "engine/scene/Component.h"

#include <string>

class IDataService;
class NetworkService;

// Tells the player why the server has ended his match, and leads him to another one or back to the rooms. It
// outlives the table.
class GameOverCall : public Component {
protected:
    void Created() override;

private:
    void OnMatchEndedHandler();
    void OnOversleptTwoTurnsHandler();
    void OnOpponentLeftRoomToEarlyHandler();
    void OnSceneUnloadedHandler(const std::string& scene);

    void Replay();
    void CancelAndReturnToMainMenu();
    void ReturnToMainMenu();

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
};
