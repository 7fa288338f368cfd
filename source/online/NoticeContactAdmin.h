#pragma once

#include "engine/scene/SceneObject.h"

// A notice for players in certain countries, which are listed in a remote value.
class NoticeContactAdmin : public Component {
 public:
  Ref<SceneObject> bg;

  void OnStart() override;
  static void Describe(Type<NoticeContactAdmin>& type) { type.Field("bg", &NoticeContactAdmin::bg); }

 private:
  void OnGeoCountryResult(bool success, const std::string& countryCode);
};
