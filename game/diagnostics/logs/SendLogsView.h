#pragma once
#include "engine/ui/Command.h"
#include "engine/ui/Observable.h"
#include "engine/ui/Window.h"

#include <string>

class Button;
class Canvas;
class TextField;

// What the windows that send the log have in common: a line for a comment, and a button. Whoever tests the
// game finds them in front of all else, until they have sent it.
class SendLogsView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void Bind(Observable<std::string>& comment, Command& send);

private:
    void RaiseCanvas();
    void OnSendToChatServiceHandler();
    Routine waitAndDismissWindow();

    Ref<TextField> inputField;
    Ref<Button> bttnSend;
    int cachedSortingOrder = 0;
    Ref<Canvas> globalCanvas;
};
