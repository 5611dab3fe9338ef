#include "game/social/OnlineServices.h"

#include "game/social/CloudServicesInitializer.h"

void OnlineServices::Created() {
    Instance = this;
    CloudServicesInitializer::Initialize();
}
