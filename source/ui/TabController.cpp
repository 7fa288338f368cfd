#include "ui/TabController.h"

#include "tuning/GameConstants.h"

void TabController::OnStart() {
  for (TabHeader* header : Object().AllBelow<TabHeader>()) tabHeaders.emplace_back(header);
}

void TabController::DisableAllTab() {
  for (const auto& header : tabHeaders) header->setActive(false);
}

void TabHeader::setActive(bool value) {
  TabController* group = Object().GetAbove<TabController>();
  if (group && value && !active) group->DisableAllTab();
  active = value;
  for (const auto& object : listObjActive) object->SetActive(active);
  objInActive->SetActive(!active);
  if (text) text->color = active ? GameConstants::MAIN_COLOR : Color::WHITE;
}

void TabHeader::Describe(Type<TabHeader>& type) {
  type.Field("active", &TabHeader::active)
      .Field("listObjActive", &TabHeader::listObjActive)
      .Field("objInActive", &TabHeader::objInActive)
      .Field("text", &TabHeader::text)
      .Action("setActive", &TabHeader::setActive);
}
REGISTER_TYPE(TabController);
REGISTER_TYPE(TabHeader);
