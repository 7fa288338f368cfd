#pragma once

#include "engine/ui/Controls.h"

// Asks players whether to leave the game. Appears when they press the back key while there is no panel to close and no
// screen to go back to.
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
