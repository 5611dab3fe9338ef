/*
 * Lays a cover over the screen while something loads, and fades it in and out in routines that run
 * on the routine service. It holds back pointers from the start of the showing until it has faded
 * out wholly, though keys are given back halfway.
 */
#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "game/services/ILoadingCoverService.h"

class CoffeeCup;
class GroupOpacity;
class IRoutineService;

class LoadingCoverService : public Component, public ILoadingCoverService, public IPointerClick {
public:
    void Construct(Ref<IRoutineService> newRoutineService) { routineService = newRoutineService; }

    void Show(bool showBackground, bool (*newReason)() = nullptr) override;
    void ShowNow() override;
    void Hide(float waitingTime) override;
    void Dispose();

    void PointerClick(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Frame() override;

private:
    Routine FadeIn();
    Routine FadeOut(float waitingTime);
    void EndFade(Handle& process);
    void ShowBackground(bool isFull);
    void ShowMarks();
    void SetBlocking(bool isBlocking);

    Ref<GroupOpacity> cover;
    Ref<GroupOpacity> background;
    Ref<SceneObject> picture; // of the full background
    Ref<SceneObject> veil;    // over what lies behind
    Ref<GroupOpacity> logo;
    Ref<CoffeeCup> cup;
    Ref<IRoutineService> routineService;
    // While set, it is asked every frame, and the cover hides once it returns false.
    bool (*reason)() = nullptr;
    Handle showProcess;
    Handle hideProcess;
};
