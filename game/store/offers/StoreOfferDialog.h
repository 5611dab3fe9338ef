/*
 * Gives store offers a dialog type of their own, adding nothing to UniversalDialog.
 */
#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

class StoreOfferDialog : public UniversalDialog {};
