#pragma once
#include "game/ui/UniversalDialogType.h"
#include "game/ui/dialogs/DialogTexts.h"

#include <array>
#include <string_view>

// What a kind of dialog says, as keys of texts.
struct DialogContentProvider {
    UniversalDialogType dialogType;
    std::string_view headerId = {};
    std::string_view messageId = {};
    std::string_view yesMessageId = {};
    std::string_view noMessageId = {};
    bool highPriority = false; // closes all others, and keeps others away
    std::array<std::string_view, 4> secondMessages = {};

    // In the player's language, with a name in the place of the message's "{0}".
    DialogTexts Localize(std::string_view name = {}) const;
};

class DialogsData {
public:
    // A kind that is not in the catalogue says that something went wrong.
    static DialogContentProvider GetDialogContent(UniversalDialogType type);
};
