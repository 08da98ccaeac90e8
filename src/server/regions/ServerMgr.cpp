#include "server/regions/ServerMgr.h"

#include "app/update/AppUpdateSettings.h"
#include "core/content/Loader.h"
#include "engine/asset/Json.h"
#include "engine/net/WebRequest.h"
#include "engine/object/Clock.h"
#include "platform/Utility.h"
#include "ui/lobby/SelectServerPage.h"
#include "ui/pages/PageMgr.h"

using GameFramework::AppUpdateSettings, GameFramework::GameConfig, GameFramework::ServerRegion;

Routine ServerMgr::ShowSelectServer(Action<> action) {
  co_await CheckServerState();
  const Value page = PageMgr::ShowBasePage("SelectServerPage");
  if (const auto choice = page.To<Ref<TarnGUI::SelectServerPage>>(); choice && *choice) (*choice)->StartAction = action;
}

Routine ServerMgr::CheckServerState() {
  std::vector<TaskHandle> questions;
  for (const ServerRegion region : ServerRegions) {
    questions.push_back(Run(CheckAppState(region, [=, this](bool available, const std::string&) {
      ServerStates[region] = available ? ServerState::Fluent : ServerState::Maintain;
    })));
  }
  // Regions that are known already needn't be waited for: their news may come later. A server that can't be reached has
  // answered, too.
  const auto isOver = [&] {
    return ServerStates.size() >= ServerRegions.size() ||
           std::ranges::all_of(questions, [](const TaskHandle& question) { return question->Done; });
  };
  constexpr double kLongest = 5;
  for (double elapsed = 0; !isOver() && elapsed <= kLongest; elapsed += Clock::UnscaledFrame()) co_await NextFrame;
  for (const ServerRegion region : ServerRegions) ServerStates.try_emplace(region, ServerState::Fluent);
}

Routine ServerMgr::CheckAppState(ServerRegion serverRegion, Action<bool, std::string> callback) {
  const auto settings = Loader::SettingsOrDefaults<AppUpdateSettings>("AppUpdateSettings");
  const Dictionary question{{"region", EnumName(serverRegion)}, {"app", GameConfig::GameSymbol()}};
  const auto request = Common::Utility::PostJson(settings->Address(settings->AppState), Json::Write(question));
  request->Timeout = static_cast<float>(settings->Timeout);
  co_await request->Send();

  const bool failed = !request->ErrorText.empty();
  if (ShowLog) Log::Write(failed ? LogType::Error : LogType::Log, failed ? request->ErrorText : request->Bytes);
  if (failed) co_return;
  AppState state;
  Json::Fill(request->Bytes, state);
  callback(state.Available, state.Available ? "" : state.Reason);
}

ServerState ServerMgr::GetServerState(ServerRegion region) const {
  const auto state = ServerStates.find(region);
  return state == ServerStates.end() ? ServerState::Fluent : state->second;
}
