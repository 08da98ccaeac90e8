#include "activities/SeasonProfile.h"
#include "core/SGData.h"
#include "core/events/Messenger.h"
#include "engine/object/Scene.h"
#include "engine/render/Camera.h"
#include "engine/ui/controls/Pointers.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/lobby/MainPage.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

// What slides and unfolds on the main page, and which functions its bar shows.

namespace TarnGUI {

// ---------------------------------------------------------------- the bars around the hangar

static void SetShown(const Ref<Box>& part, bool shown) {
  if (part) part->Owner().SetActive(shown);
}

void MainPage::ExitMe(Action<> completeHandle) {
  _exitHandle = std::move(completeHandle);
  Pointers::TellOfChange(Owner());
  SetShown(LeftRect, false);
  SetShown(RightRect, false);
  const auto slide = [](const Ref<Box>& bar, float y, Action<> then) {
    if (bar) AnchorTo(bar, 1, y, 0.2f).Ease(Ease::OutQuad).OnComplete(std::move(then));
  };
  slide(TopRect, 120, [this] {
    if (const auto handle = std::exchange(_exitHandle, nullptr)) handle();
    SetShown(TopRect, false);
  });
  slide(BottomRect, -350, [this] { SetShown(BottomRect, false); });
}

bool MainPage::Stays() const { return IsOpen() && !_exitHandle; }

void MainPage::EnterMe() {
  _exitHandle = nullptr;
  SetShown(LeftRect, true);
  SetShown(RightRect, true);
  for (const auto& bar : {TopRect, BottomRect}) {
    if (!bar) continue;
    KillTweens(bar);
    bar->AnchoredPosition = glm::vec2(0);
    SetShown(bar, true);
  }
}

// ---------------------------------------------------------------- the bar of functions

bool MainPage::GetFuncUnlockIndex(int curLevel, std::string& funcName) {
  static constexpr std::pair<const char*, const char*> functions[] = {
      {"task", "TaskLimitLev"},     {"refit", "CrtstalLimitLev"}, {"career", "CareerLimitLev"},
      {"4v4", "Pvp4LimitLev"},      {"team", "TeamLimitLev"},     {"naval", "NavalBattleLimitLev"},
      {"friend", "FriendLimitLev"}, {"cfb", "ActCFBLimitLev"},    {"chat", "WorldChatLimitLev"},
      {"bdb", "ActBDBLimitLev"},    {"tsc", "ActTSCLimitLev"},    {"race", "LevelRaceLimitLev"},
  };
  const auto* opened = std::ranges::find_if(
      functions, [&](const auto& function) { return GameFuncMgr::LimitLevel(function.second) == curLevel; });
  const bool found = opened != std::end(functions);
  funcName = found ? opened->first : "";
  return found;
}

/// None for a button that is always there.
static const char* LimitOf(int sibling) {
  switch (sibling) {
    case MainPage::OfRefits:
      return "CrtstalLimitLev";
    case MainPage::OfTeam:
      return "TeamLimitLev";
    case MainPage::OfFriends:
      return "FriendLimitLev";
    case MainPage::OfTasks:
      return "TaskLimitLev";
    default:
      return nullptr;
  }
}

void MainPage::LayoutMenuBar(bool animing) {
  if (!funcBar) return;
  constexpr int kPlaceOfNewTask = 3;
  int slot = 0;
  for (int i = 0; i < funcBar->ChildCount(); i++) {
    const char* limit = LimitOf(i);
    const bool shown = !limit || GameFuncMgr::LimitLevel(limit) < Level + (animing ? 0 : 1);
    const int cell = shown ? slot++ : animing && i == OfTasks ? kPlaceOfNewTask : i;
    SceneObject& button = funcBar->Child(i);
    Box& place = Box::Need(button);
    KillTweens(&place);
    place.AnchoredPosition = GetFuncMenuAnchorPos(cell);
    button.SetActive(shown);
  }
}

void MainPage::RefreshUnlockArea() {
  // The place of a new button stays free until its icon has come there.
  if (!_newFunction.empty() || PageMgr::IsPageActice("PopPage_Unlock")) return;
  // While another page is in front, the news waits.
  const bool levelUp = Owner().Active() && (Tarn::SGData::PopBool("@LevelUp", false, Tarn::DataScope::Game) ||
                                            ProfileMgr::LocalUserProfile()->UntoldLevel() == Level);
  std::string function;
  const bool opens = levelUp && GetFuncUnlockIndex(Level, function);
  LayoutMenuBar(opens);
  if (!opens) return;
  _newFunction = function;
  Run(ShowLevelUpPage());
}

/// After a battle its loading scene closes first. A player who is elsewhere or reads something else is told later.
Routine MainPage::ShowLevelUpPage() {
  co_await Until([this] { return !Scenes::Find("Level3").Loaded && Stays() && !PageHepler::IsMainPageCovered(); });
  const std::string function = std::exchange(_newFunction, "");
  if (!function.empty()) PageMgr::ShowPopPage("PopPage_Unlock", PageParam::Hash("func", function));
}

glm::vec2 MainPage::GetFuncMenuAnchorPos(int cell) const {
  return startOffset + glm::vec2(static_cast<float>(cell) * (childSpacingX + cellWith) + cellWith / 2, 0);
}

glm::vec2 MainPage::GetFuncMenuScreenPos(int sibling) const {
  const auto camera = PageMgr::UICam.Get();
  if (!funcBar || sibling < 0 || sibling >= funcBar->ChildCount() || !camera) return glm::vec2(3000);
  return camera->WorldToScreen(funcBar->Child(sibling).Position());
}

void MainPage::PlayFuncUnlockAnim(int funcIndex) {
  if (!funcBar) return;
  int hidden = 0;
  for (int i = 0; i < funcBar->ChildCount(); i++) {
    SceneObject& button = funcBar->Child(i);
    if (!button.ActiveSelf()) hidden++;
    if (i > funcIndex) AnchorTo(&Box::Need(button), GetFuncMenuAnchorPos(i - hidden + 1), animTime);
  }
}

void MainPage::ShowFuncMenu(int sibling) {
  if (funcBar && sibling >= 0 && sibling < funcBar->ChildCount()) funcBar->Child(sibling).SetActive(true);
}

void MainPage::RefreshMark() {
  const auto season = ProfileMgr::Get<SeasonProfile>();
  RankMark = season->HasSeasonReward() || season->HasTeamSeasonReward();
  TaskMark = UIMark::MarkManager::MarkVisible_MainTask();
}

// ---------------------------------------------------------------- what unfolds

void MainPage::TweenFightArea() {
  if (!fightArea) return;
  fightAreaExpanded = !fightAreaExpanded;
  KillTweens(fightArea);
  const glm::vec2 size = fightArea->SizeDelta;
  const float height = fightAreaExpanded ? TweenFightAreaHright : 0;
  SizeTo(fightArea, {size.x, height}, fightTweenTime * std::abs(height - size.y) / TweenFightAreaHright)
      .Ease(fightTweenEase)
      .OnComplete([this] { Messenger::Broadcast("FightButtonGroupSwitch", fightAreaExpanded); });
}

void MainPage::FoldFightArea() {
  if (fightArea) fightArea->SizeDelta = {fightArea->SizeDelta->x, 0};
  if (inviteArea) inviteArea->SizeDelta = {-560, inviteArea->SizeDelta->y};
}

void MainPage::CloseAreaExpanded() {
  if (fightAreaExpanded) TweenFightArea();
}

void MainPage::OnTapExpand() {
  if (!menuArea || expandDistance <= 0) return;
  Expanded = !Expanded;
  KillTweens(menuArea);
  const float y = Expanded ? 0 : -expandDistance;
  const float distance = std::abs(y - menuArea->AnchoredPosition->y);
  AnchorTo(menuArea, 1, y, expandTime * distance / expandDistance).Ease(expandEase);
}

void MainPage::FoldExpandArea() {
  if (!menuArea) return;
  menuArea->AnchoredPosition = {0, -expandDistance};
  Expanded = false;
}

}  // namespace TarnGUI
