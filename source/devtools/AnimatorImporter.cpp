#include "devtools/AnimatorImporter.h"

REGISTER_TYPE(AnimatorImporter);

void AnimatorImporter::Describe(Type<AnimatorImporter>& type) {
  type.Field("characterKeywords", &AnimatorImporter::characterKeywords)
      .Field("mappingKeys", &AnimatorImporter::mappingKeys)
      .Field("idleStateName", &AnimatorImporter::idleStateName)
      .Field("idleXmlFilter", &AnimatorImporter::idleXmlFilter);
}
