/*
 * Declares a component that follows the user data and puts the chip amount into a label.
 */
#pragma once
#include "engine/scene/Component.h"

class IDataService;
class Text;
class UserData;

// Keeps a label at the player's chips.
class ChipsValue : public Component {
public:
    // May be left unset, in which case updates change nothing.
    Ref<Text> chipsValue;

    void OnUserDataUpdated(const UserData& user);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override;

private:
    Ref<IDataService> dataService;
};
