#include "engine/draw/Material.h"

REGISTER_TYPE(Material);

void Material::Describe(Type<Material>& type) { type.Field("colors", &Material::colors); }
