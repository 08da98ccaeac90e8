#include "ui/modes/online/GroupRoomPage.h"

#include "config/CfgDataCollection.h"
#include "config/modes/ACTModeOpenTimeCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneCategory.h"
#include "core/time/TimeFormatter.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/ParameterKey.h"
#include "profiles/planes/SelectPlaneManager.h"
#include "profiles/planes/WeaponProfile.h"
#include "profiles/records/ReputationProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/modes/online/GroupTips.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

using enum GameMode;

struct MainMode {
  const char* Name;
  std::vector<GameMode> Modes;
};
static const MainMode kMainModes[] = {{"VS", {REALTIME_VER_2V2, REALTIME_VER_4V4}},
                                      {"ACT", {REALTIME_ACT_BDB, REALTIME_ACT_TSC, REALTIME_ACT_CFB}},
                                      {"FREE", {REALTIME_PRACTICE_1V1, REALTIME_PRACTICE_2V2}}};
constexpr int kGameTimes[] = {300, 480, 600};  // seconds
constexpr int kTerrains = 6;
constexpr float kChatInterval = 2;  // seconds

template <class List, class T>
static int IndexOf(const List& list, const T& item) {
  const auto found = std::ranges::find(list, item);
  return found == std::ranges::end(list) ? -1 : static_cast<int>(found - std::ranges::begin(list));
}
static const std::vector<GameMode>& ModesOf(int mainMode) { return kMainModes[static_cast<size_t>(mainMode)].Modes; }
static bool Tip(const char* key, TipsType type = TipsType::Warning) {
  TipsMar::Create(key, type);
  return false;
}

// ---------------------------------------------------------------- the page's life

void GroupRoomPage::OnCreate() {
  ReadMode();
  RealtimePlugin::OnChatEvent += {this, &GroupRoomPage::OnChatEvent};
  std::vector<OptionData> modes, times, terrains;
  for (const auto& mode : kMainModes) {
    modes.push_back({LocalizeUtils::GetMainGameModeName(mode.Name), UIDataUtils::GetMainModeIcon(mode.Name)});
  }
  for (const int time : kGameTimes) times.push_back({Tarn::TimeFormatter::ConvertToTimeIgnoreHours(time)});
  for (int i = 0; i < kTerrains; i++) terrains.push_back({LocalizeUtils::GetTerrainName(static_cast<TerrainName>(i))});
  MainModeOption = modes;
  GameTimeOption = times;
  TerrainOption = terrains;
  MainModeIndex.OnChange += {this, &GroupRoomPage::OnMainModeChanged};
  SubModeIndex.OnChange += {this, &GroupRoomPage::OnSubModeChanged};
  GameTimeIndex.OnChange += {this, &GroupRoomPage::OnGameTimeChanged};
  TerrainIndex.OnChange += {this, &GroupRoomPage::OnTerrainChanged};
}

void GroupRoomPage::OnBringIn() {
  if (std::exchange(isNeedRecordChat, false)) msgBuilder.clear();
  Msgs = RealtimePlugin::Group ? msgBuilder[RealtimePlugin::Group->Id] : "";
  PageHepler::ActiveCamera3D(false);
  ReadMode();
  ShowModes();
  UpdatePage();
  RealtimePlugin::OnGroupUpdateEvent += {this, &GroupRoomPage::OnGroupUpdateEvent};
  RealtimePlugin::OnDisconnectedFromRealtimeEvent += {this, &GroupRoomPage::OnDisconnectedFromRealtimeEvent};
  RealtimePlugin::OnLeaveGroupEvent += {this, &GroupRoomPage::OnLeaveGroupEvent};
  UpdateProperties();
}
void GroupRoomPage::OnDismiss() {
  PageHepler::ActiveCamera3D(true);
  RealtimePlugin::OnGroupUpdateEvent -= {this, &GroupRoomPage::OnGroupUpdateEvent};
  RealtimePlugin::OnDisconnectedFromRealtimeEvent -= {this, &GroupRoomPage::OnDisconnectedFromRealtimeEvent};
  RealtimePlugin::OnLeaveGroupEvent -= {this, &GroupRoomPage::OnLeaveGroupEvent};
}
void GroupRoomPage::OnDestroy() {
  AbstractPage::OnDestroy();
  RealtimePlugin::OnChatEvent -= {this, &GroupRoomPage::OnChatEvent};
}

void GroupRoomPage::Update() {
  const auto group = RealtimePlugin::Group;
  if (!group) return;
  const char* const ready = group->IsReady(RealtimeClient::UserId()) ? "UnReady" : "Ready";
  RightButtonText = LanguageManager::GetValue(RealtimePlugin::IsMasterUser() ? "Start" : ready);
  ShowMatching();
  RefreshSendButton();
}

/// Above the room, while the server looks for others.
void GroupRoomPage::ShowMatching() const {
  constexpr const char* kPage = "PopPage_MatchingPage";
  const auto group = RealtimePlugin::Group;
  const bool isShown = PageMgr::IsPageActice(kPage);
  if (!group->IsMatching && !group->MatchSuccess) {
    if (isShown) PageMgr::Hide(kPage);
  } else if (!isShown && !GameModeHelper::IsFreeMode(group->GameMode())) {
    PageMgr::ShowPopPage(kPage, {{"AutoStart", false}});
  }
}

// ---------------------------------------------------------------- what is played

void GroupRoomPage::ReadMode() {
  const auto group = RealtimePlugin::Group;
  if (!group) return;
  _gameMode = _lastSelectMode = group->GameMode();
  IsFreeFight = _gameMode == REALTIME_FREE_FLIGHT;
  Title = LanguageManager::GetValue(IsFreeFight ? "REALTIME_FREE_FLIGHT" : "GroupRoom");
}
void GroupRoomPage::ShowModes() {
  if (IsFreeFight) return ShowTimeAndTerrain();
  MainModeIndex = GetAvaliableMainModeIndex();
  if (MainModeIndex >= 0) SubModeIndex = IndexOf(ModesOf(MainModeIndex), _gameMode);
}
void GroupRoomPage::ShowTimeAndTerrain() {
  const auto group = RealtimePlugin::Group;
  if (!group) return;
  GameTimeIndex = std::max(IndexOf(kGameTimes, group->GameTime()), 0);
  TerrainIndex = static_cast<int>(group->TerrainName());
  if (RealtimePlugin::IsMasterUser()) {
    RealtimePlugin::ChangeGameTimeAndTerrain(kGameTimes[GameTimeIndex],
                                             static_cast<TerrainName>(TerrainIndex.GetValue()));
  }
}

int GroupRoomPage::GetAvaliableMainModeIndex() const {
  if (GameModeHelper::IsFreeMode(_lastSelectMode)) return 2;
  if (GameModeHelper::IsActMode(_lastSelectMode)) return 1;
  return GameModeHelper::IsPVPMode(_lastSelectMode) ? 0 : -1;
}
/// The first mode that is open to the player when `first` is -1, else the one that was chosen last.
int GroupRoomPage::GetAvaliableSubModeIndex(int first) {
  const auto& modes = ModesOf(MainModeIndex);
  if (first != -1) return IndexOf(modes, _lastSelectMode);
  ModeLock reason;
  const auto open =
      std::ranges::find_if(modes, [&](GameMode mode) { return GameFuncMgr::IsGameModeUnlocked(mode, reason); });
  if (open == modes.end()) return 0;
  _lastSelectMode = *open;
  return static_cast<int>(open - modes.begin());
}

void GroupRoomPage::OnMainModeChanged(bool forceChange) {
  if (forceChange || MainModeIndex < 0) return;
  if (SubModeIndex == 0) SubModeIndex = -1;
  const std::string_view name = kMainModes[MainModeIndex].Name;
  ModeLock reason = ModeLock::None;
  const bool isOpen = name == "ACT"  ? GameFuncMgr::HasAnyGroupActModeOpen(reason)
                      : name == "VS" ? ProfileMgr::Get<ReputationProfile>()->CanBattle()
                                     : true;
  if (!isOpen) {
    GroupTips::TellLock(name == "VS" ? ModeLock::Reputation : reason);
    return MainModeIndex.SetValue(GetAvaliableMainModeIndex(), true);
  }
  std::vector<OptionData> options;
  for (const GameMode mode : ModesOf(MainModeIndex)) {
    options.push_back({LocalizeUtils::GetGameModeName(mode), UIDataUtils::GetGameModeIcon(mode)});
  }
  SubModeOption = options;
  SubModeIndex = -1;
  SubModeIndex = GetAvaliableSubModeIndex(-1);
}

void GroupRoomPage::OnSubModeChanged(bool forceChange) {
  if (forceChange || MainModeIndex < 0 || SubModeIndex < 0) return;
  const GameMode mode = ModesOf(MainModeIndex)[static_cast<size_t>(SubModeIndex.GetValue())];
  ModeLock reason;
  if (!GameFuncMgr::IsGameModeUnlocked(mode, reason)) {
    GroupTips::TellLock(reason);
    return SubModeIndex.SetValue(GetAvaliableSubModeIndex(SubModeIndex), true);
  }
  _lastSelectMode = mode;
  IsFreeFight = mode == REALTIME_FREE_FLIGHT;
  if (RealtimePlugin::Group) {
    if (RealtimePlugin::IsMasterUser()) RealtimePlugin::ChangeGameMode(mode);
    RealtimePlugin::ChangePlanes(SelectPlaneManager::GetPlaneList(mode, 0, PlaneCategory::None), mode);
  }
  ProfileMgr::Prefs().SetInt("LastSelectTeamMode", static_cast<int>(mode));
}

void GroupRoomPage::OnGameTimeChanged(bool forceChange) {
  if (forceChange || GameTimeIndex < 0) return;
  const int time = kGameTimes[GameTimeIndex];
  if (RealtimePlugin::IsMasterUser()) RealtimePlugin::ChangeGameTime(time);
  ProfileMgr::Prefs().SetInt("LastSelectGameTime", time);
}
void GroupRoomPage::OnTerrainChanged(bool forceChange) {
  if (forceChange || TerrainIndex < 0) return;
  const auto terrain = static_cast<TerrainName>(TerrainIndex.GetValue());
  if (RealtimePlugin::IsMasterUser()) RealtimePlugin::ChangeTerrain(terrain);
  ProfileMgr::Prefs().SetInt("LastSelectTerrain", TerrainIndex);
}

bool GroupRoomPage::OnTapMode() {
  if (!RealtimePlugin::IsMasterUser()) return Tip("NoPermissionToChangeMode");
  const auto group = RealtimePlugin::Group;
  return !group || group->PlayerCount() < 2 || Tip("CanNotChangeWhenHaveOtherPlayer");
}
bool GroupRoomPage::OnTapTimeOrTerrain() { return RealtimePlugin::IsMasterUser() || Tip("NoPermissionToChangeMode"); }

// ---------------------------------------------------------------- the player's part

bool GroupRoomPage::NeedChoosePlane(std::vector<int>& planes) const {
  planes = SelectPlaneManager::GetPlaneList(_gameMode, 0, PlaneCategory::None);
  return std::ranges::count(planes, 0) > 0;
}

void GroupRoomPage::UpdateProperties() const {
  if (!RealtimePlugin::Group) return;
  const auto active = [](WeaponType type) { return ProfileMgr::LocalUserProfile()->GetActiveWeapon(type); };
  const int missile = active(WeaponType::Missile), missileGr = active(WeaponType::MissileGr),
            cannon = active(WeaponType::Cannon), decoy = active(WeaponType::Decoy);
  RealtimePlugin::ChangeWeapons(ProfileMgr::Get<WeaponProfile>()->PruneJsonContent({missile, missileGr, cannon, decoy}),
                                missile, cannon, decoy, missileGr);
  std::vector<int> planes;
  if (!NeedChoosePlane(planes)) RealtimePlugin::ChangePlanes(planes, _gameMode);
}

void GroupRoomPage::OnTapRightButton() {
  std::vector<int> planes;
  if (NeedChoosePlane(planes)) return void(Tip("ChoosePlaneFirst"));
  const auto group = RealtimePlugin::Group;
  if (!group) return;
  if (!RealtimePlugin::IsMasterUser()) {
    RealtimeClient::ChangeOpinionAsync(!group->IsReady(RealtimeClient::UserId()));
    return;
  }
  const GameMode mode = group->GameMode();
  if (!group->AllReady()) return void(Tip("NotAllReady"));
  if (GameModeHelper::IsFreeMode(mode)) {
    const bool isFull = group->PlayerCount() >= GameModeHelper::GetGroupMaxPlayerCount(mode);
    if (GameModeHelper::IsPracticeMode(mode) && !isFull) return void(Tip("GroupIsNotFull"));
    RealtimePlugin::StartDirectly();
    return;
  }
  if (GameModeHelper::IsActMode(mode) && !CfgDataCollection::Get<ACTModeOpenTimeCfgData>()->IsModeOpen(mode)) {
    return void(Tip("EventClosedChooseModeAgain"));
  }
  RealtimeClient::StartMatchAsync();  // the matching page shows itself
}

// ---------------------------------------------------------------- the seats

/// An even seat is on the left, an odd one on the right.
void GroupRoomPage::UpdatePage() {
  const auto group = RealtimePlugin::Group;
  if (!group || group->MatchSuccess) return;
  const GameMode mode = group->GameMode();
  const bool isPractice = GameModeHelper::IsPracticeMode(mode), hasSides = mode != REALTIME_FREE_FLIGHT;
  IsHorizontalLayout = hasSides;
  CenterIcon = isPractice ? "VS" : hasSides ? "Icon_Handshake" : "";
  const auto seat = [&](int position) {
    auto& list = !hasSides ? CenterList : position % 2 == 0 ? LeftList : RightList;
    return UIBindingHelper::GetItem(hasSides ? position / 2 : position, list);
  };
  const int seats = group->MaxPlayerCount();
  for (int i = 0; i < seats; i++) seat(i)->Init(i, !isPractice || i % 2 == 0);
  for (auto* const list : {&LeftList, &RightList}) {
    for (int i = (seats + 1) / 2; hasSides && i < list->Count(); i++) list->GetItem(i)->Visible = false;
  }
  for (const auto& member : group->ActorsProperties()) {
    const int position = member->Get<int>(ParameterKey::DisplayPosition);
    if (position >= 0 && position < seats) seat(position)->SetUp(member);
  }
}

// ---------------------------------------------------------------- the chat

void GroupRoomPage::RefreshSendButton() {
  const float left = kChatInterval - (static_cast<float>(Clock::Real()) - _lastSendTime);
  CanSend = left <= 0;
  using Tarn::TimeFormatter;
  SendTip = CanSend ? LanguageManager::GetValue("Send")
                    : TimeFormatter::FormatTime(std::ceil(left), TimeFormatter::TimeUnitType::t3);
}

void GroupRoomPage::OnTapSend() {
  if (Message.GetValue().empty()) return void(Tip("MessageIsNull", TipsType::Common));
  if (!CanSend) return void(Tip("messageTooOften", TipsType::Common));
  RealtimePlugin::ChatInGroup(InputFilter::Filter(Message, InputFilter::LongestLine, true));
  Message = "";
  _lastSendTime = static_cast<float>(Clock::Real());
  RefreshSendButton();
}

void GroupRoomPage::OnChatEvent(std::string nickName, std::string textContent) {
  const auto group = RealtimePlugin::Group;
  if (!group) return;
  std::string& log = msgBuilder[group->Id];
  if (!log.empty()) log += "\n";
  log += Format("<color=#5AD6FFFF>{0}</color>:\u00A0<color=#FFFFFF>{1}</color>", nickName, textContent);
  Msgs = log;
  constexpr float kSeconds = 0.5f;
  if (Owner().Active()) ScrollTo(Chat, {0, 0}, kSeconds);
}

// ---------------------------------------------------------------- the group's events

void GroupRoomPage::OnGroupUpdateEvent() {
  _gameMode = RealtimePlugin::Group->GameMode();
  if (!RealtimePlugin::IsMasterUser()) {
    ReadMode();
    ShowModes();
  }
  UpdatePage();
}

void GroupRoomPage::OnTapInfo() {
  const std::string name = IsFreeFight ? "REALTIME_FREE_FLIGHT" : "GroupMode";
  PageMgr::ShowPopPage("PopPage_InfoWithPoints", {{"title", LanguageManager::GetValue(name + "_Title")},
                                                  {"msg", LanguageManager::GetValue(name + "_Des")}});
}

static void ToMainPage(bool isDone) {
  if (isDone) PageMgr::ShowBasePage("MainPage");
}
void GroupRoomPage::OnTapReturn() {
  if (!RealtimePlugin::Group) return ToMainPage(true);
  RealtimeClient::ChangeOpinionAsync(false).Then(ToMainPage);
}
void GroupRoomPage::OnTapQuit() {
  if (const auto group = RealtimePlugin::Group) {
    const bool isOutside = RealtimeClient::Rooms()->State() == RoomState::OnMaster;
    if (group->MatchSuccess && !isOutside) return;  // their battle is about to load
    if (RealtimePlugin::IsMasterUser())
      Tip(group->PlayerCount() < 2 ? "GroupDismissed" : "YouQuitGroup", TipsType::Common);
    RealtimeClient::LeaveGroupAsync().Then(ToMainPage);
  } else {
    ToMainPage(true);
  }
  isNeedRecordChat = true;
}

void GroupRoomPage::OnLeaveGroupEvent() {
  PageMgr::HideAllPopPage();  // they are about this group
  ToMainPage(true);
  isNeedRecordChat = true;
}
void GroupRoomPage::OnDisconnectedFromRealtimeEvent() {
  ConfirmPage::Show(
      "ConnectFailed", "ConnectFailedMsg", "Back", [] { ToMainPage(true); }, false, false);
}

}  // namespace TarnGUI
