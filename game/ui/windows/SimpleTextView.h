#pragma once
#include "engine/ui/Observable.h"
#include "engine/ui/Window.h"

#include <string>
#include <utility>

class Text;

// A long text to read, such as the terms of service.
struct SimpleTextModel {
    std::string Text;
};

class SimpleTextViewModel : public Host {
public:
    explicit SimpleTextViewModel(SimpleTextModel model) : Text(std::move(model.Text)) {}

    Observable<std::string> Text;
};

class SimpleTextView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    Ref<Text> text;
};
