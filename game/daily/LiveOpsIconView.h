#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/SceneObject.h"
#include "game/data/LiveOpsData.h"

#include <optional>

class Button;
class IDataService;
class Image;
class LocalizationService;
class LocalizedUIText;
class NetworkService;
class PlayerData;
class WindowService;

// Names the bonus of the day in the menu, from the third level on, and tells more of it when it is pressed.
// It asks for the bonus once. When the line is lost it goes.
class LiveOpsIconView : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Started() override;
    void Frame() override;

private:
    void Check(const PlayerData& player);
    void Hide();
    void TakeAnswer(const AsyncResult<>&) { ShowBonus(); }
    void ShowBonus();
    void MoveQuestion(float x);
    void OpenToday();
    Routine OpenWhenKnown();

    Ref<LocalizedUIText> txtHeader;
    Ref<Button> bttnOpen;
    Ref<Image> icon;
    Ref<SceneObject> panelQuestion; // beside it, if the menu has one: it makes room
    Ref<IDataService> dataService;
    Ref<WindowService> windowService;
    Ref<NetworkService> networkService;
    std::optional<AsyncResult<>> checkConditionResult; // of the question, once it was asked
    Handle opening;
    LiveOpsData::Type shown = LiveOpsData::Type::None;
};
