#include "battle/presentation/panels/OnlineTopData.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/online/BaseOnlineMissionController.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/sync/PlayerAgent.h"

namespace TarnGUI {

using HpList = UIBinding::Collection<TopHpContext>;
using UIBinding::UIBindingHelper;

void TopHpContext::Setup(const Ref<Unit>& unit) {
  _unit = unit;
  IsMate = BattleContext::IsPlayerTeamate(unit->Camp);
  Update();
}
void TopHpContext::Update() {
  if (_unit) HPProgress = _unit->HPProgress();
}

/// One row for each unit that is wanted, in their order.
template <class T, class F>
static void Fill(HpList& list, const std::vector<Ref<T>>& units, F isWanted) {
  for (const auto& unit : units) {
    if (isWanted(*unit)) UIBindingHelper::GetItem(list.Count(), list)->Setup(unit);
  }
}
static void Refresh(const HpList& list) {
  for (const auto& row : list.Items()) row->Update();
}
static bool IsOwnSide(const Unit& unit) { return unit.Camp == GameRoomMgr::Inst()->MyCamp; }

// ---------------------------------------------------------------- sides

void CampScoreInGameTopData::Init(::GameMode gameMode) {
  TimeInGameTopData::Init(gameMode);
  _campScore = BattlefieldMgr::Inst()->GameController.As<Realtime::CampScoreController>();
}
void CampScoreInGameTopData::Update() {
  if (!_campScore) return;
  LeftScore = _campScore->OwnScore();
  RightScore = _campScore->OpponentScore();
}

void InGameTopData_BDB::Init(::GameMode gameMode) {
  CampScoreInGameTopData::Init(gameMode);
  const auto& units = BattlefieldMgr::Inst()->AllUnits;
  const auto isBuilding = [](const Unit& unit) { return unit.UnitType == Tarn::UnitType::Building; };
  Fill(BlueList, units, [&](const Unit& unit) { return isBuilding(unit) && IsOwnSide(unit); });
  Fill(RedList, units, [&](const Unit& unit) { return isBuilding(unit) && !IsOwnSide(unit); });
}
void InGameTopData_BDB::Update() {
  CampScoreInGameTopData::Update();
  Refresh(BlueList);
  Refresh(RedList);
}

void InGameTopData_TSC::Init(::GameMode gameMode) {
  CampScoreInGameTopData::Init(gameMode);
  auto players = BattlefieldMgr::Inst()->AllPlayers;
  Fill(RedList, players, [](const Unit& player) { return !IsOwnSide(player); });
  std::ranges::reverse(players);
  Fill(BlueList, players, IsOwnSide);
}
void InGameTopData_TSC::Update() {
  CampScoreInGameTopData::Update();
  Refresh(BlueList);
  Refresh(RedList);
}

void InGameTopData_CFB::Init(::GameMode gameMode) {
  CampScoreInGameTopData::Init(gameMode);
  constexpr int kNeeded = 3;
  for (int i = 0; i < kNeeded; i++) {
    UIBindingHelper::GetItem(i, BlueList)->IsMate = true;
    UIBindingHelper::GetItem(i, RedList)->IsMate = false;
  }
}
void InGameTopData_CFB::Update() {
  CampScoreInGameTopData::Update();
  for (int i = 0; i < BlueList.Count(); i++) {
    BlueList.GetItem(i)->Got = i < LeftScore;
    RedList.GetItem(i)->Got = i < RightScore;
  }
}

// ---------------------------------------------------------------- everyone for himself

void InGameTopData_SC::Init(::GameMode gameMode) {
  TimeInGameTopData::Init(gameMode);
  Fill(RedList, BattlefieldMgr::Inst()->AllPlayers, [](const Unit& player) { return !player.IsMyself(); });
}
void InGameTopData_SC::Update() {
  Refresh(RedList);
  const auto player = BattlefieldMgr::Inst()->Player;
  if (!player) return;
  HPProgress = player->HPProgress();
  Score = static_cast<int>(player->Score);
  Rank = player->Rank;
}

}  // namespace TarnGUI
