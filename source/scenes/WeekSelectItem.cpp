#include "scenes/WeekSelectItem.h"

void WeekSelectItem::Describe(Type<WeekSelectItem>& type) {
  type.Field("listTrack", &WeekSelectItem::listTrack).Field("character", &WeekSelectItem::character);
}
REGISTER_TYPE(WeekSelectItem);
