#include "scenes/ObjectEnableController.h"

#include "core/CommonExtensions.h"
#include "tuning/RemoteConfig.h"

void ObjectEnableController::OnStart() {
  Refresh();
  if (RemoteConfig::ins) RemoteConfig::ins->onRemoteConfigLoad.Add(this, &ObjectEnableController::Refresh);
}

void ObjectEnableController::Refresh() {
  Object().SetActive(RemoteConfig::GetRemoteInt(CommonExtensions::GetEnumDescription(name), defaultValue) > 0);
}

void ObjectEnableController::Describe(Type<ObjectEnableController>& type) {
  type.Field("name", &ObjectEnableController::name);
}
REGISTER_TYPE(ObjectEnableController);
