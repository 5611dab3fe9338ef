#include "game/profile/statistics/PlayerInfoStatisticPageBase.h"

#include "game/data/IDataService.h"
#include "game/services/Services.h"

void PlayerInfoStatisticPageBase::Created() {
    dataService = Services::Get<IDataService>();
}

// Once all that lies on the page is there too.
void PlayerInfoStatisticPageBase::Enabled() {
    CallLater(0, [this] { Init(); });
}
