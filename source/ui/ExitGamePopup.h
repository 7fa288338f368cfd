#pragma once

#include "engine/ui/Controls.h"

// Asks whoever presses the back key whether to leave the game, where it leads nowhere else.
class ExitGamePopup : public Component {
 public:
  Ref<Button> btnYes, btnNo;
  Ref<SceneObject> gShow;  // the panel

  void Show() { gShow->Show(); }
  void Hide() { gShow->Hide(); }

  void OnWake() override;
  void OnUpdate() override;
  static void Describe(Type<ExitGamePopup>& type);

 private:
  void ConfirmQuit();
  void CancelQuit() { Hide(); }
};
