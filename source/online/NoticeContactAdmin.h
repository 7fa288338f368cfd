#pragma once

#include "engine/scene/SceneObject.h"

// A notice that only players in certain countries see. GameConstants::NOTICE_COUNTRIES lists these countries.
class NoticeContactAdmin : public Component {
 public:
  Ref<SceneObject> bg;

  void OnStart() override;
  static void Describe(Type<NoticeContactAdmin>& type) { type.Field("bg", &NoticeContactAdmin::bg); }

 private:
  void OnGeoCountryResult(bool success, const std::string& countryCode);
};
