#include "stage/ZarboColor.h"

REGISTER_TYPE(ZarboColor);

void ZarboColor::Describe(Type<ZarboColor>& type) {
  type.Field("r", &ZarboColor::r)
      .Field("g", &ZarboColor::g)
      .Field("b", &ZarboColor::b)
      .Field("a", &ZarboColor::a)
      .Field("time", &ZarboColor::time);
}
