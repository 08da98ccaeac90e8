#include "ui/modes/online/GroupRoomPage.h"

#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneCategory.h"
#include "core/time/TimeFormatter.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/GroupResultCode.h"
#include "net/realtime/group/ParameterKey.h"
#include "profiles/Sortie.h"
#include "profiles/planes/SelectPlaneManager.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/modes/BattleTips.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/progression/SelectPlanePage.h"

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
/// A script may choose any number.
template <class List>
static bool HasPlace(const List& list, int index) {
  return index >= 0 && index < std::ssize(list);
}
static bool Tip(const char* key, TipsType type = TipsType::Warning) {
  TipsMar::Create(key, type);
  return false;
}

// ---------------------------------------------------------------- the page's life

void GroupRoomPage::OnCreate() {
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
  CoverHall();
  RealtimePlugin::OnChatEvent += WhileOpen(&GroupRoomPage::OnChatEvent);
  RealtimePlugin::OnGroupUpdateEvent += WhileOpen(&GroupRoomPage::OnGroupUpdateEvent);
  RealtimePlugin::OnDisconnectedFromRealtimeEvent += WhileOpen(&GroupRoomPage::OnDisconnectedFromRealtimeEvent);
  RealtimePlugin::OnLeaveGroupEvent += WhileOpen(&GroupRoomPage::OnLeaveGroupEvent);
  ShowGroup();
  ShowChat();
  const auto group = RealtimePlugin::Group;
  if (!group) return;
  _gameMode = group->GameMode();
  const bool isInList = !IsFreeFight || IndexOf(kGameTimes, group->GameTime()) >= 0;
  if (!isInList && RealtimePlugin::IsMasterUser()) RealtimePlugin::ChangeGameTime(kGameTimes[0]);
  UpdateProperties();
}
void GroupRoomPage::OnDismiss() {
  const auto group = RealtimePlugin::Group;
  // The group waits wherever the player goes. Sent in any case: the server may have yet to confirm that he was ready.
  if (group && !group->IsMatching && !group->MatchSuccess) RealtimePlugin::ChangeOpinion(false);
}

void GroupRoomPage::Update() {
  const auto group = RealtimePlugin::Group;
  if (!group) return;
  const char* const ready = group->IsReady(RealtimeClient::UserId()) ? "UnReady" : "Ready";
  RightButtonText = LanguageManager::GetValue(RealtimePlugin::IsMasterUser() ? "Start" : ready);
  ShowMatching();
  RefreshSendButton();
}

/// Shows the matching page above the room while the server looks for other players.
void GroupRoomPage::ShowMatching() const {
  constexpr const char* kPage = "PopPage_MatchingPage";
  const auto group = RealtimePlugin::Group;
  const bool isShown = PageMgr::IsPageActice(kPage);
  if (!group->IsMatching && !group->MatchSuccess) {
    if (isShown) PageMgr::Hide(kPage);
  } else if (!isShown && IsOpen() && !GameModeHelper::IsFreeMode(group->GameMode())) {
    // Never while this page closes: nobody would hide it again.
    PageMgr::ShowPopPage(kPage, {{"AutoStart", false}});
  }
}

// ---------------------------------------------------------------- what is played

void GroupRoomPage::ShowGroup() {
  const auto group = RealtimePlugin::Group;
  if (!group || group->MatchSuccess) return;
  const GameMode mode = group->GameMode();
  IsFreeFight = mode == REALTIME_FREE_FLIGHT;
  Title = LanguageManager::GetValue(IsFreeFight ? "REALTIME_FREE_FLIGHT" : "GroupRoom");
  IsFreeFight ? ShowTimeAndTerrain() : ShowMode(mode);
  UpdatePage();
}

/// `OnChange` without force means that the player has chosen something, so this uses force.
static void Point(Property<int>& list, int index) { list.SetValue(index, true); }

void GroupRoomPage::ShowMode(GameMode mode) {
  const auto* main = std::ranges::find_if(kMainModes, [=](const MainMode& m) { return IndexOf(m.Modes, mode) >= 0; });
  if (main == std::end(kMainModes)) return;
  std::vector<OptionData> options;
  for (const GameMode other : main->Modes) {
    options.push_back({LocalizeUtils::GetGameModeName(other), UIDataUtils::GetGameModeIcon(other)});
  }
  Point(MainModeIndex, static_cast<int>(main - kMainModes));
  SubModeOption = options;
  Point(SubModeIndex, IndexOf(main->Modes, mode));
  ProfileMgr::Prefs().SetInt("LastSelectTeamMode", static_cast<int>(mode));
}
void GroupRoomPage::ShowTimeAndTerrain() {
  const auto group = RealtimePlugin::Group;
  Point(GameTimeIndex, std::max(IndexOf(kGameTimes, group->GameTime()), 0));
  Point(TerrainIndex, static_cast<int>(group->TerrainName()));
  KeepTime();
  KeepTerrain();
}
void GroupRoomPage::KeepTime() const { ProfileMgr::Prefs().SetInt("LastSelectGameTime", kGameTimes[GameTimeIndex]); }
void GroupRoomPage::KeepTerrain() const { ProfileMgr::Prefs().SetInt("LastSelectTerrain", TerrainIndex); }

static bool HasSeats(GameMode mode) {
  const auto group = RealtimePlugin::Group;
  return !group || group->PlayerCount() <= GameModeHelper::GetGroupMaxPlayerCount(mode);
}

/// Chooses the first of the main mode's battles that is open to the player and has seats for all members.
void GroupRoomPage::OnMainModeChanged(bool forceChange) {
  if (forceChange || !HasPlace(kMainModes, MainModeIndex)) return;
  const auto& modes = kMainModes[MainModeIndex].Modes;
  ModeLock reason;
  if (GameModeHelper::IsActMode(modes.front()) && !GameFuncMgr::HasAnyGroupActModeOpen(reason)) {
    BattleTips::TellLock(reason);
    return ShowGroup();
  }
  const auto open = std::ranges::find_if(
      modes, [](GameMode mode) { return Sortie{mode}.Lock() == ModeLock::None && HasSeats(mode); });
  Choose(open == modes.end() ? modes.front() : *open);
}
void GroupRoomPage::OnSubModeChanged(bool forceChange) {
  if (forceChange || !HasPlace(kMainModes, MainModeIndex)) return;
  const auto& modes = kMainModes[MainModeIndex].Modes;
  if (HasPlace(modes, SubModeIndex)) Choose(modes[static_cast<size_t>(SubModeIndex.GetValue())]);
}
void GroupRoomPage::Choose(GameMode mode) {
  const bool isOpen = !BattleTips::TellLock(Sortie{mode}.Lock()) && (HasSeats(mode) || Tip("TooFewSeats"));
  // A friend may have come while the list was open.
  if (!isOpen || !RealtimePlugin::Group || !OnTapMode()) return ShowGroup();
  _gameMode = mode;
  RealtimePlugin::ChangeGameMode(mode);
  RealtimePlugin::ChangePlanes(SelectPlaneManager::GetPlaneList(mode, 0, PlaneCategory::None), mode);
  ShowMode(mode);
}

void GroupRoomPage::OnGameTimeChanged(bool forceChange) {
  if (forceChange || !HasPlace(kGameTimes, GameTimeIndex)) return;
  if (!OnTapTimeOrTerrain()) return ShowGroup();
  RealtimePlugin::ChangeGameTime(kGameTimes[GameTimeIndex]);
  KeepTime();
}
void GroupRoomPage::OnTerrainChanged(bool forceChange) {
  if (forceChange || !HasPlace(TerrainOption.GetValue(), TerrainIndex)) return;
  if (!OnTapTimeOrTerrain()) return ShowGroup();
  RealtimePlugin::ChangeTerrain(static_cast<TerrainName>(TerrainIndex.GetValue()));
  KeepTerrain();
}

bool GroupRoomPage::OnTapMode() {
  if (!RealtimePlugin::IsMasterUser()) return Tip("NoPermissionToChangeMode");
  const auto group = RealtimePlugin::Group;
  // If the master can't begin this mode, like an event whose day is over, he may change it in any case.
  return !group || group->PlayerCount() < 2 || Sortie{group->GameMode()}.Lock() != ModeLock::None ||
         Tip("CanNotChangeWhenHaveOtherPlayer");
}
bool GroupRoomPage::OnTapTimeOrTerrain() { return RealtimePlugin::IsMasterUser() || Tip("NoPermissionToChangeMode"); }

// ---------------------------------------------------------------- the player's part

void GroupRoomPage::UpdateProperties() const {
  const auto active = [](WeaponType type) { return ProfileMgr::LocalUserProfile()->GetActiveWeapon(type); };
  const int missile = active(WeaponType::Missile), missileGr = active(WeaponType::MissileGr),
            cannon = active(WeaponType::Cannon), decoy = active(WeaponType::Decoy);
  RealtimePlugin::ChangeWeapons(ProfileMgr::Get<WeaponProfile>()->PruneJsonContent({missile, missileGr, cannon, decoy}),
                                missile, cannon, decoy, missileGr);
  RealtimePlugin::TellPlanes();
}

void GroupRoomPage::OnTapRightButton() {
  const auto group = RealtimePlugin::Group;
  if (!group) return;
  const bool isMaster = RealtimePlugin::IsMasterUser();
  const bool takesBack = !isMaster && group->IsReady(RealtimeClient::UserId());
  // The mode may have changed since the player was invited, or its day may be over.
  const ModeLock obstacle = takesBack ? ModeLock::None : Sortie{group->GameMode()}.Obstacle();
  if (BattleTips::TellLock(obstacle)) {
    const bool lacksPlanes = obstacle == ModeLock::Planes;
    if (lacksPlanes) SelectPlanePage::Open({group->GameMode()}, {this, &GroupRoomPage::OnTapRightButton});
    return;
  }
  if (!isMaster) return void(BehindCover(RealtimeClient::ChangeOpinionAsync(!takesBack)));
  const GameMode mode = group->GameMode();
  if (!group->AllReady()) return void(Tip("NotAllReady"));
  if (GameModeHelper::IsFreeMode(mode)) {
    const bool isFull = group->PlayerCount() >= GameModeHelper::GetGroupMaxPlayerCount(mode);
    if (GameModeHelper::IsPracticeMode(mode) && !isFull) return void(Tip("GroupIsNotFull"));
    RealtimePlugin::StartDirectly();
    return;
  }
  BehindCover(RealtimeClient::StartMatchAsync()).Then([](const GroupResult& result) {  // the matching page shows itself
    if (result.Code == GroupResultCode::NotAllReady) Tip("NotAllReady");
  });
}

// ---------------------------------------------------------------- the seats

/// An even seat is on the left, an odd one on the right.
void GroupRoomPage::UpdatePage() {
  const auto group = RealtimePlugin::Group;
  const GameMode mode = group->GameMode();
  const bool isPractice = GameModeHelper::IsPracticeMode(mode), hasSides = mode != REALTIME_FREE_FLIGHT;
  IsHorizontalLayout = hasSides;
  CenterIcon = isPractice ? "VS" : hasSides ? "Icon_Handshake" : "";
  const auto seat = [&](int position) {
    auto& list = !hasSides ? CenterList : position % 2 == 0 ? LeftList : RightList;
    return UIBindingHelper::GetItem(hasSides ? position / 2 : position, list);
  };
  const int seats = hasSides ? GameModeHelper::GetGroupMaxPlayerCount(mode) : group->MaxPlayerCount();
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
  const std::string text = InputFilter::Filter(Message, InputFilter::LongestLine, true);
  if (text.empty()) return void(Tip("MessageIsNull", TipsType::Common));
  if (!CanSend) return void(Tip("messageTooOften", TipsType::Common));
  RealtimePlugin::ChatInGroup(text);
  Message = "";
  _lastSendTime = static_cast<float>(Clock::Real());
  RefreshSendButton();
}

void GroupRoomPage::ShowChat() {
  std::string log;
  if (const auto group = RealtimePlugin::Group) {
    for (const GroupChat& line : group->Chats) {
      log += log.empty() ? "" : "\n";
      log += Format("<color=#5AD6FFFF>{0}</color>:\u00A0<color=#FFFFFF>{1}</color>", line.NickName, line.TextContent);
    }
  }
  Msgs = log;
}
void GroupRoomPage::OnChatEvent(std::string, std::string) {
  ShowChat();
  constexpr float kSeconds = 0.5f;
  ScrollTo(Chat, {0, 0}, kSeconds);
}

// ---------------------------------------------------------------- the group's events

void GroupRoomPage::OnGroupUpdateEvent() {
  const auto group = RealtimePlugin::Group;
  if (group->MatchSuccess) return;
  const GameMode mode = group->GameMode();
  const bool isMaster = RealtimePlugin::IsMasterUser();
  // The master's lists stay as he has set them: this news may be older than his choice.
  if (isMaster && (mode == _gameMode || group->PlayerCount() < 2)) return UpdatePage();
  if (mode != _gameMode) {
    // Somebody joined before the server heard of the mode that the master had chosen, so that doesn't count.
    if (isMaster) Tip("CanNotChangeWhenHaveOtherPlayer");
    _gameMode = mode;
    UpdateProperties();
  }
  ShowGroup();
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
  BehindCover(RealtimeClient::ChangeOpinionAsync(false)).Then(ToMainPage);
}
void GroupRoomPage::OnTapQuit() {
  if (const auto group = RealtimePlugin::Group) {
    const bool isOutside = RealtimeClient::Rooms()->State() == RoomState::OnMaster;
    if (group->MatchSuccess && !isOutside) return;  // the battle is about to load
    if (RealtimePlugin::IsMasterUser())
      Tip(group->PlayerCount() < 2 ? "GroupDismissed" : "YouQuitGroup", TipsType::Common);
    BehindCover(RealtimeClient::LeaveGroupAsync()).Then(ToMainPage);
  } else {
    ToMainPage(true);
  }
}

void GroupRoomPage::OnLeaveGroupEvent() { ToMainPage(true); }
void GroupRoomPage::OnDisconnectedFromRealtimeEvent() {
  ConfirmPage::Show(
      "ConnectFailed", "ConnectFailedMsg", "Back", [] { ToMainPage(true); }, false, false);
}

}  // namespace TarnGUI
