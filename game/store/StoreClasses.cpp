#include "game/store/StoreClasses.h"

#include "engine/scene/Classes.h"
#include "game/store/CurrencyInfo.h"
#include "game/store/UpsellScreenManager.h"

void AddStoreClasses() {
    Classes::Add<CurrencyInfo>("CurrencyInfo");
    Classes::Add<UpsellScreenManager>("UpsellScreenManager");
}
