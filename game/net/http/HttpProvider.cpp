/*
 * Fetches a text, lets the parser judge it and runs the action that fits.
 */
#include "game/net/http/HttpProvider.h"

#include "engine/scene/Errors.h"
#include "game/net/http/HttpService.h"

void ResponseActions::Execute(bool isCorrect) const {
    (isCorrect ? correct : incorrect)();
}

RoutineOf<bool> HttpProvider::Send(ResponseActions actions) {
    const std::string text = co_await HttpService::Get(api->Url());
    bool isAccepted = false;
    // A failed request arrives as an empty text and is judged like any other.
    Errors::Guard(*this, [&] { isAccepted = parser->TryParse(text); });
    actions.Execute(isAccepted);
    co_return isAccepted;
}
