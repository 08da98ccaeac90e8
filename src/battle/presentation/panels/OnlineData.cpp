#include "battle/presentation/panels/OnlineData.h"

#include <cmath>

#include "battle/flow/online/SCController.h"
#include "battle/units/PlaneProperty.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "core/math/Sort.h"
#include "engine/object/Clock.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/sync/PlayerAgent.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/BubbleManager.h"
#include "ui/pages/PageParam.h"

using UIBinding::UIBindingHelper;

namespace TarnGUI {

static int Whole(float number) { return static_cast<int>(number); }
static bool IsOwnSide(const PlayerAgent& player) { return player.Camp == GameRoomMgr::Inst()->MyCamp; }
/// None outside of battles.
static std::vector<Ref<PlayerAgent>> Players() {
  return BattlefieldMgr::Exist() ? BattlefieldMgr::Inst()->AllPlayers : std::vector<Ref<PlayerAgent>>();
}

namespace {

constexpr ParameterType kAdded[] = {
    ParameterType::missileLockSpeed,        ParameterType::missileLockRange,   ParameterType::reducedDamage,
    ParameterType::missileTraceAngle,       ParameterType::reloadMissileTime,  ParameterType::criticalStrike,
    ParameterType::cannonOverheatThreshold, ParameterType::energyRegeneration, ParameterType::planeSpeed,
    ParameterType::cannonCoolingTime,       ParameterType::cannonPrecision,
};
struct AddProperty {
  ParameterType Type = kAdded[0];
  float Value = 0;  // a share; 0 for a plane that adds nothing, which still has a line
};

std::vector<AddProperty> PropertiesOf(const PlayerAgent& player) {
  const auto plane =
      player.UnitData ? player.UnitData->SafeGet<Ref<Tarn::PlaneProperty>>(CloudMsgKey::UnitProperty) : nullptr;
  const auto parameter =
      plane ? CfgDataCollection::Get<PlaneParameterCfgData>()->GetPlaneParameter(plane->Id) : nullptr;
  std::vector<AddProperty> found;
  for (const ParameterType type : kAdded) {
    const float share = parameter ? parameter->GetOffsetAttrOrDefault(type) : 0;
    if (share > 0) found.push_back({type, share});
  }
  return found.empty() ? std::vector{AddProperty()} : found;
}

}  // namespace

// ---------------------------------------------------------------- a player

void OnlineItemDataContext::SetUp(const Ref<::PlayerAgent>& player) {
  PlayerAgent = player;
  Alias = player->NickName();
  Level = player->Level();
  TeamName = player->TeamName();
  TeamAvatar = player->TeamAvatar();
  Update();
}
void OnlineItemDataContext::Update() {
  const ::PlayerAgent& player = *PlayerAgent;
  Kill = player.KillPlaneCount();
  Death = player.DieCount;
  Assist = player.AssistCount;
  Damage = Whole(player.TotalDamage);
  Point = Whole(player.Score);
  Guard = player.KillBuildingCount();
  Flag = player.CompleteCaptureFlagCount;
  FlagBearer = player.ReturnFlagCount;
  Rank = player.Rank;
}
void OnlineItemDataContext::OnTapAlias() {
  if (PlayerAgent->IsMyself()) return;
  BubbleManager::Inst()->Show("PlayerTagBubble", BubbleDirection::Top,
                              PageParam::Hash("tag", PlayerAgent->PlayerTag()));
}

// ---------------------------------------------------------------- sides

void OnlineScoreDataContext::Awake() {
  UIMonoContext::Awake();
  const GameMode mode = GameRoomMgr::Inst()->GameMode;
  HasAssist = mode != GameMode::REALTIME_VER_1V1 && mode != GameMode::REALTIME_PRACTICE_1V1;
  if (BattlefieldMgr::Exist()) CampScore = BattlefieldMgr::Inst()->GameController.As<Realtime::CampScoreController>();
  if (!CampScore) return;
  for (const auto& player : Players()) {
    auto& list = IsOwnSide(*player) ? LeftDataList : RightDataList;
    const auto row = UIBindingHelper::GetItem(list.Count(), list);
    row->SetUp(player);
    row->IsTeammate = IsOwnSide(*player);
    if (PropertiesOf(*player).front().Value > 0) HasBonus = true;
  }
}

void OnlineScoreDataContext::OnTapBonus() { ShowBonus = !ShowBonus; }

void OnlineScoreDataContext::Update() {
  if (!CampScore) return;
  Score = LocalNumbers::Format("{0} : {1}", CampScore->OwnScore(), CampScore->OpponentScore());
  if (!_mvp) ChooseMvp();
  const auto refresh = [this](const auto& list) {
    int sum = 0;
    for (const auto& row : list.Items()) {
      row->Update();
      row->IsMvp = _mvp && row->PlayerAgent == _mvp;
      sum += row->Point;
    }
    return sum;
  };
  LeftPoint = refresh(LeftDataList);
  RightPoint = refresh(RightDataList);
}

void OnlineScoreDataContext::ChooseMvp() {
  const int lead = CampScore->RedScore - CampScore->BlueScore;
  if (!GameRoomMgr::Inst()->GameClosed || lead == 0) return;
  std::vector<Ref<PlayerAgent>> red, blue;
  for (const auto& player : Players()) {
    if (player->Camp == Camp::Red) red.push_back(player);
    if (player->Camp == Camp::Blue) blue.push_back(player);
  }
  if (red.size() < 2 || blue.size() < 2) return;
  auto& winners = lead > 0 ? red : blue;
  Sort::QuikSort(winners, [](const auto& a, const auto& b) { return a->Score < b->Score; });
  _mvp = winners.front();
}

// ---------------------------------------------------------------- everyone for himself

void SCDataContext::Awake() {
  UIMonoContext::Awake();
  Update();
}
void SCDataContext::Update() {
  if (Clock::Real() - _lastUpdateTime <= 1) return;
  _lastUpdateTime = Clock::Real();
  UpdateData();
}
void SCDataContext::UpdateData() {
  if (!BattlefieldMgr::Exist()) return;
  const auto controller = BattlefieldMgr::Inst()->GameController.As<Realtime::SCController>();
  if (controller) controller->UpdateRank();
  const auto players = Players();
  const int count = static_cast<int>(players.size()), half = count / 2;
  for (int i = 0; i < count; i++) {
    const auto row =
        i < half ? UIBindingHelper::GetItem(i, LeftDataList) : UIBindingHelper::GetItem(i - half, RightDataList);
    row->SetUp(players[i]);
    row->IsTeammate = players[i]->IsMyself();
  }
}

// ---------------------------------------------------------------- what planes add

static void Show(UIBinding::Collection<DataAttributeText>& list, const std::vector<AddProperty>& properties) {
  for (size_t i = 0; i < properties.size(); i++) {
    const auto [type, value] = properties[i];
    const auto line = UIBindingHelper::GetItem(static_cast<int>(i), list);
    if (value <= 0) {
      line->Text = "";
      continue;
    }
    const float change = type == ParameterType::cannonCoolingTime ? -value : value;
    line->Text = LocalNumbers::Format("{0} {1:+0%}", LocalizeUtils::GetPlanePara(type), change);
    // Of equal bonuses the first one counts.
    line->Effective = std::ranges::none_of(properties, [&](const AddProperty& other) {
      return other.Type == type && (other.Value > value || (other.Value == value && &other < &properties[i]));
    });
  }
}

void AddPropertiesContext::Awake() {
  UIMonoContext::Awake();
  std::vector<AddProperty> own, others;
  for (const auto& player : Players()) {
    auto& side = IsOwnSide(*player) ? own : others;
    for (const AddProperty& property : PropertiesOf(*player)) side.push_back(property);
  }
  Show(LeftAttribute, own);
  Show(RightAttribute, others);
}

}  // namespace TarnGUI
