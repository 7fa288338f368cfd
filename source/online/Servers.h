#pragma once

#include <string>

#include "engine/files/Resources.h"

enum class ServerStage { LIVE, PREVIEW };

template <>
inline constexpr EnumName<ServerStage> ENUM_NAMES<ServerStage>[] = {{ServerStage::LIVE, "LIVE"},
                                                                    {ServerStage::PREVIEW, "PREVIEW"}};

// The addresses and tokens of the game's servers. The game comes without any servers: if you run some, fill in
// `resources/Servers.asset.json`. A server without an address is never reached, and the game works without it.
class Servers : public DataAsset {
 public:
  std::string support, supportToken;  // server that receives feedback from players: "https://HOST/supporter"
  std::string banners, bannersToken;  // server with banners that advertise other games: "https://HOST/adsBanners"

  std::string backendDomain, backendKey, backendSecret;  // all three are needed to reach the backend
  std::string backendCredential = "SS";
  ServerStage backendStage = ServerStage::LIVE;
  std::string backup;  // server with files that can replace replies of the backend: "https://HOST"

  std::string country;          // server that returns the player's country: "https://HOST"
  std::string checkNetworkURL;  // address of any page; if it loads, there is a network
  std::string time;             // server that returns today's date: "https://HOST"
  std::string hits;             // server that counts taps on banners: "https://HOST"
  std::string hitsPath = "/hit/quiloth/";

  static constexpr const char* PACKAGE_ID = "example.zarbo";           // this game's id on the servers
  static constexpr const char* OWN_GAME_ID = "example.zarbo.Android";  // marks banners that are only for this game

  static Servers& Get();
  std::string Backend() const;  // the backend's address; empty if there is none. Never log it: it holds a secret

  static void Describe(Type<Servers>& type);
};
