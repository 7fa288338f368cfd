#include "stage/AutoSetMainCamera.h"

#include "engine/draw/Camera.h"

REGISTER_TYPE(AutoSetMainCamera);

void AutoSetMainCamera::OnWake() {
  if (videoPlayer) videoPlayer->camera = Camera::Main();
}
