#include "engine/platform/CurlHttp.h"

#include "LoopbackServer.h"
#include "TestGame.h"
#include "engine/platform/PlatformServices.h"

namespace {

struct Browser : Component {
  Routine Ask(HttpRequest request) {
    reply = {};
    reply = co_await engine->platform.http->Send(std::move(request));
  }
  HttpReply reply;
  static void Describe(Type<Browser>&) {}
};
REGISTER_TYPE(Browser);

class CurlHttpTest : public TestGame {
 protected:
  CurlHttpTest() { game->platform.http = std::make_unique<CurlHttp>("Otter/1.0", LoopbackServer::CERTIFICATE); }

  HttpReply Ask(HttpRequest request) {
    const RunningRoutine asking = browser.Run(browser.Ask(std::move(request)));
    while (asking.IsRunning()) Frames(1);
    return browser.reply;
  }

  LoopbackServer server;
  Browser& browser = Build(R"({"Browser": {}})").Need<Browser>();
};

TEST_F(CurlHttpTest, OnlyCompleteHttpRepliesArrive) {
  const std::string at = server.address;
  const std::vector<std::pair<std::string, std::string>> token = {{"cloudToken", "secret"}};
  const struct {
    HttpRequest request;
    int status;
    std::string text;
  } CASES[] = {
      {{.address = at + "/echo?a=1"}, 200, "GET /echo?a=1\n"},
      {{.address = at + "/echo", .method = "POST", .headers = {{"Content-Type", "application/json"}}, .body = "{}"},
       200,
       "POST /echo\nContent-Type: application/json\n{}"},
      {{.address = at + "/echo", .method = "PUT", .headers = token, .body = "é"},
       200,
       "PUT /echo\ncloudToken: secret\nContent-Type: application/x-www-form-urlencoded\né"},
      {{.address = at + "/missing"}, 404, R"({"success":false})"},
      {{.address = at + "/who-asks"}, 200, "Otter/1.0"},
      {{.address = at + "/latin"}, 200, "Café"},
      {{.address = at + "/klingon"}, 200, "Café"},
      {{.address = at + "/moved"}, 200, "GET /echo?moved\n"},
      {{.address = at + "/moved", .headers = token}, 302, ""},
      {{.address = server.secureAddress + "/echo"}, 200, "GET /echo\n"},
      {{.address = server.secureAddress + "/to-plain"}, 0, ""},
      {{.address = at + "/to-file"}, 0, ""},
      {{.address = at + "/cut"}, 0, ""},
      {{.address = at + "/broken"}, 0, ""},
      {{.address = at + "/large", .mostBytes = 99'999}, 0, ""},
      {{.address = at + "/endless", .mostBytes = 5'000}, 0, ""},
      {{.address = at + "/endless", .mostSeconds = 0.1}, 0, ""},
      {{.address = "http://127.0.0.1:1/nobody"}, 0, ""},
      {{.address = "file:///etc/passwd"}, 0, ""},
      {{.address = ""}, 0, ""},
  };
  for (const auto& [request, status, text] : CASES) {
    SCOPED_TRACE(request.method + " " + request.address);
    const HttpReply reply = Ask(request);
    EXPECT_EQ(reply.status, status) << reply.error;
    EXPECT_EQ(reply.Text(), text);
    EXPECT_EQ(reply.error.empty(), reply.HasArrived());
  }
}

TEST_F(CurlHttpTest, ServerWithAnUntrustedCertificateIsRejected) {
  game->platform.http = std::make_unique<CurlHttp>("Otter/1.0");
  EXPECT_FALSE(Ask({.address = server.secureAddress + "/echo"}).HasArrived());
}

TEST_F(CurlHttpTest, StoppedRoutineClosesItsConnection) {
  browser.Run(browser.Ask({.address = server.address + "/endless"}));
  while (Ask({.address = server.address + "/trickling"}).body != "1") continue;
  browser.Object().SetActive(false);
  browser.Object().SetActive(true);
  while (Ask({.address = server.address + "/trickling"}).body != "0") continue;
}

}  // namespace
