#include "ui/UiUtil.h"

#include "engine/Engine.h"
#include "engine/outside/Outside.h"
#include "tuning/GameConstants.h"

void UiUtil::OpenStore() { engine->outside.links->Open(GameConstants::STORE_URL); }

void UiUtil::Describe(Type<UiUtil>& type) { type.Action("OpenStore", &UiUtil::OpenStore); }
REGISTER_TYPE(UiUtil);
