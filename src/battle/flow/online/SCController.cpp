#include "battle/flow/online/SCController.h"

#include <algorithm>
#include <cmath>

#include "battle/units/CloudContainer.h"
#include "battle/units/Game.h"
#include "core/HashCodeMgr.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/sync/PlayerAgent.h"

namespace Realtime {

void SCController::Update() {
  BaseOnlineMissionController::Update();
  if (Clock::Real() - _lastUpdateTime >= 1) UpdateRank();
}
void SCController::UpdateBattlefieldInfo(const Dictionary&) { UpdateRank(); }
void SCController::GameOver() { UpdateRank(); }

int SCController::CalcRankSortWeight(const Ref<PlayerAgent>& player) const {
  constexpr int kBehindAll = 3'600'000;  // an hour, in milliseconds: the later a player dies, the better his rank
  return player->IsAlive() ? static_cast<int>(std::floor(player->Score)) : player->DieTime - kBehindAll;
}
int MeleeController::CalcRankSortWeight(const Ref<PlayerAgent>& player) const {
  return static_cast<int>(std::floor(player->Score));
}

void SCController::UpdateRank() {
  if (isFreezeRank) return;
  _lastUpdateTime = Clock::Real();
  auto& players = BattlefieldMgr::Inst()->AllPlayers;
  // Damage that differs by a rounding error would be no strict order, so it counts in steps.
  const auto order = [this](const Ref<PlayerAgent>& player) {
    return std::tuple(-CalcRankSortWeight(player), std::round(player->TotalDamage * 100), player->HashCode);
  };
  std::ranges::stable_sort(players, {}, order);
  int rank = 0;
  for (const auto& player : players) player->Rank = ++rank;
}

void SCController::FreezeRank(const Dictionary& miscStatus) {
  const Dictionary& ranks = miscStatus["battle"].Entries();
  auto& players = BattlefieldMgr::Inst()->AllPlayers;
  for (const auto& player : players) player->Rank = ranks.GetInt(std::to_string(player->HashCode));
  std::ranges::stable_sort(players, {}, [](const auto& player) { return player->Rank; });
  isFreezeRank = true;
}

// ---------------------------------------------------------------- free flight

void FreeFlightController::AddListener() {
  BaseOnlineMissionController::AddListener();
  Messenger::AddListener("Surrender", this, &FreeFlightController::OnSurrender);
}
void FreeFlightController::OnSurrender() {
  Game::CloudContainer()->EarlyExit(
      std::make_shared<Dictionary>(Dictionary{{CloudMsgKey::HashCode, HashCodeMgr::PlayerHashCode}}));
}

}  // namespace Realtime
