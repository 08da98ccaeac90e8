#include "ui/hud/results/BattlefieldLoadingPage.h"

#include "battle/flow/Camp.h"
#include "battle/units/bridges/UnitActorNrMgr.h"
#include "config/modes/GameModeHelper.h"
#include "core/content/Loader.h"
#include "engine/asset/Resources.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"
#include "engine/object/Scene.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "text/InputFilter.h"
#include "text/LocalizeUtils.h"
#include "text/TextInterceptionMgr.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

// ---------------------------------------------------------------- a player

/// A property of a wrong kind counts as missing, so that its player is shown all the same.
template <class T>
static T Read(const Dictionary& properties, uint8_t key) {
  return properties.Has(key) ? properties[key].To<T>(T()) : T();
}

/// Empty if the player has no such plane, or it is unknown.
static std::string Plane(const std::vector<int>& coats, size_t number) {
  const std::string name = number < coats.size() ? UIDataUtils::GetPlaneTexture(coats[number]) : "";
  return name.empty() ? "" : "plane/display/texture:" + name;
}
/// Cuts a name to the width of a card.
static std::string Name(const std::string& alias) {
  constexpr int kWidth = 320, kSize = 30, kBold = 1;
  return TextInterceptionMgr::InterceptionText(InputFilter::OneLine(alias), kWidth, kSize, kBold);
}

BattlefieldLoadingItem::BattlefieldLoadingItem(const Dictionary& properties, bool isTeammate) {
  using Key = CloudMsgKey;
  UserId = Read<std::string>(properties, Key::UserId);
  UserAlias = Name(Read<std::string>(properties, Key::NickName));
  UserAvatar = Read<std::string>(properties, Key::UserAvatar);
  TeamAvatar = Read<std::string>(properties, Key::TeamAvatar);
  MissileIcon = UIDataUtils::GetWeaponSprite(Read<int>(properties, Key::MissileId));
  CannonIcon = UIDataUtils::GetWeaponSprite(Read<int>(properties, Key::CannonId));
  IsTeammate = isTeammate;

  const auto planes = Read<std::vector<int>>(properties, Key::PlaneIds);
  if (!planes.empty()) PlaneName = LocalizeUtils::GetPlaneName(planes.front());
  const auto coats = Read<std::vector<int>>(properties, Key::CoatIds);
  PlaneIcon = Plane(coats, 0);
  IsOnePlane = coats.size() >= 2 && !GameModeHelper::IsActMode(GameRoomMgr::Inst()->GameMode);
  if (!IsOnePlane) return;
  Plane1 = Plane(coats, 1);
  Plane2 = Plane(coats, 2);
}

// ---------------------------------------------------------------- the page

void BattlefieldLoadingPage::OnCreate() {
  const auto room = GameRoomMgr::Inst();
  room->LoadingScnenDisplyEnd = false;
  GameModeText = LocalizeUtils::GetGameModeName(room->GameMode);
  GameRule = LocalizeUtils::GetGameModeRule(room->GameMode);
  TerrainNameText = LocalizeUtils::GetTerrainName(room->TerrainName);
  AddPlayers();
  for (const Dictionary& player : room->ActorsProperties) AddProgress(player);
  _startTime = Clock::Real();
}

/// The player's own side stands above. Without sides the first four players do.
void BattlefieldLoadingPage::AddPlayers() {
  const auto room = GameRoomMgr::Inst();
  const bool hasSides = GameModeHelper::IsCampMode(room->GameMode);
  int number = 0;
  for (const Dictionary& player : room->ActorsProperties) {
    const auto camp = Read<Camp>(player, CloudMsgKey::Camp);
    const bool isMate = hasSides ? camp == room->MyCamp
                                 : Read<std::string>(player, CloudMsgKey::UserId) == RealtimeClient::UserId() ||
                                       CampHelper::IsTeammate(camp, room->MyCamp);
    const bool isAbove = hasSides ? isMate : number < 4;
    (isAbove ? TopList : BottomList).Add(New<BattlefieldLoadingItem>(player, isMate));
    number++;
  }
  HasSides = hasSides;
}

void BattlefieldLoadingPage::AddProgress(const Dictionary& player) {
  const auto id = Read<std::string>(player, CloudMsgKey::UserId);
  _loadingProgressDict[id] = Read<bool>(player, CloudMsgKey::LoadingState)
                                 ? ProgressState{1, 0, 1}
                                 : ProgressState{0, Random::Range(0.5f, 0.8f), Random::Range(0.35f, 0.5f)};
  if (UnitActorNrMgr::IsVirtual(Read<int>(player, CloudMsgKey::ActorNr))) {
    _virtualPlayerLoadedTimes[id] = Random::Range(3.f, 6.f);
  }
}

void BattlefieldLoadingPage::LiftLimits(float elapsed) {
  const auto lift = [this](const std::string& id) {
    const auto state = _loadingProgressDict.find(id);
    if (state != _loadingProgressDict.end()) state->second.Max = 1;
  };
  for (const auto& [id, seconds] : _virtualPlayerLoadedTimes) {
    if (elapsed > seconds) lift(id);
  }
  if (const auto& loaded = GameRoomMgr::Inst()->PlayerLoadingStates) {
    for (const auto& [id, isLoaded] : *loaded) lift(id.Text);
  }
}

void BattlefieldLoadingPage::Update() {
  const auto elapsed = static_cast<float>(Clock::Real() - _startTime);
  LiftLimits(elapsed);
  bool allLoaded = true;
  for (auto& [id, state] : _loadingProgressDict) {
    state.Progress = std::clamp(state.Progress + Clock::UnscaledFrame() * state.Speed, 0.f, state.Max);
    allLoaded &= state.Progress >= 1;
  }
  for (const auto* list : {&BottomList, &TopList}) {
    for (const auto& player : list->Items()) player->Progress = _loadingProgressDict[player->UserId].Progress;
  }
  if (elapsed < _maxWaitTime && !allLoaded) return;
  SetEnabled(false);
  Run(EndLoadingDisplay());
}

Routine BattlefieldLoadingPage::EndLoadingDisplay() {
  co_await RealSeconds(1);
  GameRoomMgr::Inst()->LoadingScnenDisplyEnd = true;
}

// ---------------------------------------------------------------- the picture behind it

void GameLoadingBKGBinding::Awake() {
  if (!picture) return;
  const auto scene = Scenes::Active();
  picture->Texture = scene && scene->Name == "Level1" ? Loader::TextureLoader("Sign_In_2580X1536")
                                                      : Resources::Load<Texture>("Loading/Loading_2580X1536");
}

}  // namespace TarnGUI
