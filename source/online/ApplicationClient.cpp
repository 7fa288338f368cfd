#include "online/ApplicationClient.h"

#include "engine/scene/SceneObject.h"

void ApplicationClient::OnWake() {
  if (Instance) return Object().Destroy();  // keep the first instance
  Instance = this;
  Object().KeepAcrossScenes();
}
REGISTER_TYPE(ApplicationClient);
