#include "online/ApplicationClient.h"

#include "engine/scene/SceneObject.h"

void ApplicationClient::OnWake() {
  if (Instance) return Object().Destroy();  // only the first instance stays
  Instance = this;
  Object().KeepAcrossScenes();
}
REGISTER_TYPE(ApplicationClient);
