/*
 * Shows one of two marks beside a name, or neither. Each change goes through Show, which sets both
 * objects at once, so a mark from an earlier name does not stay beside the new one.
 */
#pragma once
#include "engine/scene/SceneObject.h"

// Tells beside a name whether it can be taken.
class UsernameMarkerController : public Component {
public:
    void SetMarkerValue(bool correct) { Show(correct, !correct); }
    void ShowCorrect() { SetMarkerValue(true); }
    void ShowError() { SetMarkerValue(false); }
    void Hide() { Show(false, false); }

    void Fields(FieldList& f) override {
        f("markerCorrect", markerCorrect);
        f("markerError", markerError);
    }

private:
    void Show(bool isCorrect, bool isWrong) {
        markerCorrect->SetActive(isCorrect);
        markerError->SetActive(isWrong);
    }

    Ref<SceneObject> markerCorrect;
    Ref<SceneObject> markerError;
};
