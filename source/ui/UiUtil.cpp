#include "ui/UiUtil.h"

#include "engine/Engine.h"
#include "engine/platform/PlatformServices.h"
#include "tuning/GameConstants.h"

void UiUtil::OpenStore() { engine->platform.links->Open(GameConstants::STORE_URL); }

void UiUtil::Describe(Type<UiUtil>& type) { type.Action("OpenStore", &UiUtil::OpenStore); }
REGISTER_TYPE(UiUtil);
