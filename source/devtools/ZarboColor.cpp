#include "devtools/ZarboColor.h"

void ZarboColor::Describe(Type<ZarboColor>& type) {
  type.Field("r", &ZarboColor::r)
      .Field("g", &ZarboColor::g)
      .Field("b", &ZarboColor::b)
      .Field("a", &ZarboColor::a)
      .Field("time", &ZarboColor::time);
}
REGISTER_TYPE(ZarboColor);
