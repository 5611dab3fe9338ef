#pragma once
#include "engine/ui/Observable.h"
#include "engine/ui/Window.h"

#include <string>
#include <utility>

class Text;

struct EarnedXpModel {
    std::string message;
};

class EarnedXpViewModel : public Host {
public:
    explicit EarnedXpViewModel(EarnedXpModel model) : TxtXpMessage(std::move(model.message)) {}

    Observable<std::string> TxtXpMessage;
};

// Tells in the menu what experience the last match has brought, and goes by itself.
class EarnedXpView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;
    void Started() override;

private:
    void DismissNow() { Dismiss(); }

    Ref<Text> txtXpMessage;
};
