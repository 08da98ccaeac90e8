/*
 * Follows ServerMgr::ShowSelectServer from asking about the regions to the page where the player
 * chooses. An HTTP server on a thread of its own replies as the flags `open` and `answers` tell
 * it, while the case steps the frames. The content has to be loaded before the regions are asked,
 * since it names the server's address, and the waiting handler has to be released before the
 * thread can be joined.
 */
#include <doctest/doctest.h>
#include <httplib.h>

#include "core/content/ABManager.h"
#include "engine/asset/Resources.h"
#include "engine/object/Clock.h"
#include "server/regions/ServerConfig.h"
#include "server/regions/ServerMgr.h"
#include "tests/Becomes.h"
#include "tests/config/ConfigFolder.h"
#include "tests/core/Fixtures.h"
#include "ui/pages/PageMgr.h"

using GameFramework::ServerRegion;

TEST_CASE("the player chooses among the regions, whether they answer or not") {
  httplib::Server server;
  std::atomic<bool> answers = false, open = false;
  server.Post("/state/checkappstate", [&](const httplib::Request& request, httplib::Response& reply) {
    if (request.body == R"({"region":"China","app":"game"})") {
      reply.set_content(open ? "{}" : R"({"Available": false, "Reason": "new wings"})", "application/json");
    } else {
      // Holds back the other region's reply for as long as `answers` is false; once it is true,
      // wait returns at once.
      answers.wait(false);
      reply.status = 500;
    }
  });
  server.set_keep_alive_max_count(1);  // else stopping waits for idle connections
  // The system picks the port, so binding comes before the content below, which has the port in
  // BaseUrl.
  const int port = server.bind_to_any_port("127.0.0.1");
  std::thread thread([&] { server.listen_after_bind(); });
  const ConfigFolder content{
      {"scriptableconfig/AppUpdateSettings.settings.json",
       R"({"is": "AppUpdateSettings", "BaseUrl": "http://127.0.0.1:)" + std::to_string(port) + R"("})"},
      {"scriptableconfig/ServerConfig.settings.json", R"({"Urls": {"Global": "https://game/index.php"}})"},
      {"../resources/GameConfig.settings.json", R"({"Symbol": "game"})"}};
  Resources::Open(content.root / "shipped/resources");
  OpenEmptyScene();

  const Method& show = *FindMethod(NeedType("PageMgr"), nullptr, "ShowBasePage", 4).Member;
  bool shown = false;
  Replace(show, [&](void*, std::span<Value> arguments, Value&) {
    shown = arguments[0].Text() == "SelectServerPage";
    return true;
  });
  const auto regions = ServerMgr::Inst();
  auto task = regions->Run(regions->ShowSelectServer([] {}));
  CHECK(Becomes([&] { return !regions->ServerStates.empty(); }, 0.0001));
  CHECK(regions->GetServerState(ServerRegion::China) == ServerState::Maintain);
  CHECK(!task->Done);
  // 52 steps of 0.1 are 5.2 seconds, after which the task stops waiting for Global. Silence counts
  // as Fluent, so it doesn't bar the region.
  for (int i = 0; i < 52; i++) Frame::Step(0.1);
  CHECK(task->Done);
  CHECK(shown);
  CHECK(regions->ServerStates.size() == 2);
  CHECK(regions->GetServerState(ServerRegion::Global) == ServerState::Fluent);

  // The next time the player doesn't wait, and the news come all the same.
  open = true;
  CHECK(regions->Run(regions->ShowSelectServer([] {}))->Done);
  CHECK(Becomes([&] { return regions->GetServerState(ServerRegion::China) == ServerState::Fluent; }, 0.0001));
  answers = true;
  answers.notify_all();

  // Nobody is there, which is an answer.
  server.stop();
  // With no states known the next call has to wait for answers again, as the first one did.
  regions->ServerStates.clear();
  const double asked = Clock::Real();
  task = regions->Run(regions->ShowSelectServer([] {}));
  CHECK(Becomes([&] { return task->Done; }, 0.0001));
  CHECK(Clock::Real() - asked < 4);

  // An answer from before there was content isn't kept.
  GameFramework::ABManager::Unload();
  CHECK(ServerConfig::StoreUrl() == "?channelId=");
  content.Load();
  CHECK(ServerConfig::StoreUrl() == "https://game/Store.php?channelId=");
  CHECK(ServerConfig::GetUrl(ServerRegion::China).empty());

  // The replacement refers to `shown`, a local variable, so it must not outlive this case.
  Replace(show, {});
  thread.join();
  Resources::Open("/none");
}
