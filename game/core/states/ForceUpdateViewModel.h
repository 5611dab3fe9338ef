/*
 * Hands the texts of a ForceUpdateModel to the window and turns a press into its GoToMarket.
 */
#pragma once
#include "engine/ui/Command.h"
#include "engine/ui/Observable.h"
#include "game/core/states/ForceUpdateModel.h"

class ForceUpdateViewModel : public Host {
    /* This must stay above the observables, which read it while they are initialised in order of
       declaration. */
    const ForceUpdateModel model;

public:
    explicit ForceUpdateViewModel(ForceUpdateModel forceUpdate) : model(std::move(forceUpdate)) {}

    Observable<std::string> Header{model.Header};
    Observable<std::string> Message{model.Message};
    Observable<std::string> BttnText{model.BttnText};
    Command ForceUpdateCommand{[this] { model.GoToMarket(); }};
};
