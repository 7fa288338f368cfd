#include "online/Servers.h"

#include <fmt/format.h>

#include "engine/Engine.h"

Servers& Servers::Get() { return *Ref(engine->resources.Load<Servers>("Servers")); }

std::string Servers::Backend() const {
  if (backendDomain.empty() || backendKey.empty() || backendSecret.empty()) return {};
  return fmt::format("https://{0}.{1}.{2}/callback/{0}/{3}/{4}", backendKey, EnumToName(backendStage), backendDomain,
                     backendCredential, backendSecret);
}

void Servers::Describe(Type<Servers>& type) {
  type.Field("support", &Servers::support)
      .Field("supportToken", &Servers::supportToken)
      .Field("banners", &Servers::banners)
      .Field("bannersToken", &Servers::bannersToken)
      .Field("backendDomain", &Servers::backendDomain)
      .Field("backendKey", &Servers::backendKey)
      .Field("backendSecret", &Servers::backendSecret)
      .Field("backendCredential", &Servers::backendCredential)
      .Field("backendStage", &Servers::backendStage)
      .Field("backup", &Servers::backup)
      .Field("country", &Servers::country)
      .Field("checkNetworkURL", &Servers::checkNetworkURL)
      .Field("time", &Servers::time)
      .Field("hits", &Servers::hits)
      .Field("hitsPath", &Servers::hitsPath);
}
REGISTER_TYPE(Servers);
