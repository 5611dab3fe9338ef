#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Bundle.h"
#include "engine/ui/IWindowAnimation.h"

// The view of a screen or a dialog that shows a view-model. A ViewLocator loads it by its resource path; then
// it is created with a bundle, and shown:
//
//     void ForceUpdateView::OnCreate(const Bundle& bundle) {
//         const auto viewModel = bundle.Get<ForceUpdateViewModel>("viewModel");
//         Bind(viewModel->header, header, &Text::text);
//         Bind(viewModel->update, updateButton);
//     }
class Window : public Component {
public:
    Ref<IWindowAnimation> enterAnimation; // without one it is there at once
    Ref<IWindowAnimation> exitAnimation;

    Event<> OnShown;
    Event<> OnHidden;
    Event<> OnDismissed; // once, on every way that it goes

    void Create(const Bundle& newBundle);

    // The results are done when the window is there, or away; cancelled if something else came between.
    AsyncResult<> Show(bool isAnimated = true);
    AsyncResult<> Hide(bool isAnimated = true); // may be shown again
    AsyncResult<> Dismiss(bool isAnimated = true);

    void Close() { Dismiss(); } // for buttons: click="#view.Close"

    bool IsShown() const { return isShown; }  // or on its way in
    int OpenedAs() const { return openedAs; } // grows from one that is shown to the next; 0 before

    void Fields(FieldList& f) override;

protected:
    // Binds the view to what the bundle holds. The window is not seen yet.
    virtual void OnCreate(const Bundle&) {}
    // The view's destroyed step.
    virtual void OnDestroy() {}

    void Destroyed() final;

private:
    using Step = void (Window::*)();

    void SetSeen(bool isNow);
    void SetReacting(bool isNow);
    AsyncResult<> Change(Ref<IWindowAnimation> animation, Step next);
    void EndChange(const AsyncResult<>& played);
    void BeShown();
    void BeHidden();
    void BeDismissed();
    void TellDismissed();

    Bundle bundle;
    AsyncResult<> change; // of the last thing asked for
    AsyncResult<> played;
    Step afterwards = nullptr;
    static inline int lastOpened = 0;
    int openedAs = 0;
    bool isShown = false;
    bool isDismissed = false;
};
