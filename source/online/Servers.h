#pragma once

#include <string>

#include "engine/files/Resources.h"

enum class ServerStage { LIVE, PREVIEW };

template <>
inline constexpr EnumName<ServerStage> ENUM_NAMES<ServerStage>[] = {{ServerStage::LIVE, "LIVE"},
                                                                    {ServerStage::PREVIEW, "PREVIEW"}};

// Where the game's servers are and what opens their doors. The game comes without any: whoever runs some fills in
// `resources/Servers.asset.json`. A server without an address can't be reached, and everybody can live with that.
class Servers : public DataAsset {
 public:
  std::string support, supportToken;  // letters from players: "https://HOST/supporter"
  std::string banners, bannersToken;  // banners for other games: "https://HOST/adsBanners"

  std::string backendDomain, backendKey, backendSecret;  // all three, or there is none
  std::string backendCredential = "SS";
  ServerStage backendStage = ServerStage::LIVE;
  std::string backup;  // files that stand in for the backend: "https://HOST"

  std::string country;          // says where a player is: "https://HOST"
  std::string checkNetworkURL;  // any page: whoever gets it has a network
  std::string time;             // "https://HOST"
  std::string hits;             // counts taps on banners: "https://HOST"
  std::string hitsPath = "/hit/quiloth/";

  static constexpr const char* PACKAGE_ID = "example.zarbo";           // how they know this game
  static constexpr const char* OWN_GAME_ID = "example.zarbo.Android";  // and for which one a banner is meant

  static Servers& Get();
  std::string Backend() const;  // empty when there is none. It holds a secret, so it is never logged

  static void Describe(Type<Servers>& type);
};
