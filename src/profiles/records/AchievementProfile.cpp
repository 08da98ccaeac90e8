/*
 * Tracks how far the player is on each ladder of achievements, and announces new stars. Each
 * ladder has a tag, which selects one counter from the other profiles; that value is held against
 * the conditions of all its achievements. Reached ones are noted in the states, where they wait to
 * be received, and the number reached is the ladder's stars. A refresh, which also follows each
 * load, compares the stars with those known before and shows the difference on a page.
 */
#include "profiles/records/AchievementProfile.h"

#include "battle/flow/BattleManager.h"
#include "config/CfgDataCollection.h"
#include "config/EquipmentType.h"
#include "config/planes/PlaneCategory.h"
#include "config/tasks/AchievementCfgData.h"
#include "core/data/Find.h"
#include "engine/asset/Json.h"
#include "hangar/Han.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/TechnologyProfile.h"
#include "profiles/records/CareerRecordMgr.h"
#include "profiles/records/GameEtcProfile.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

void AchievementProfile::Load(const std::string& jsonContent) {
  _states = ReadNumbered<AchievementState>(Json::Parse(jsonContent));
  RefreshAchievement();
}

// ---------------------------------------------------------------- what counts for them

template <int GameEtcProfile::*Count>
static int Counted() {
  return (*ProfileMgr::Get<GameEtcProfile>()).*Count;
}
template <PlaneCategory Category>
static int Planes() {
  return ProfileMgr::Get<PlaneProfile>()->GetOwnedPlaneCount(Category);
}
template <EquipmentType Type>
static int Stars() {
  return ProfileMgr::Get<EquipmentProfile>()->GetOwnedEquipmentMaxStar(Type);
}

int AchievementProfile::GetAchievementCurrentValue(const std::string& tag) {
  struct Source {
    std::string_view Tag;
    int (*Read)();
  };
  static constexpr Source sources[] = {
      {"Start", [] { return CareerRecordMgr::Inst()->GetTotalStar(); }},
      {"Career", [] { return CareerRecordMgr::Inst()->GetPerfectCareerStage(); }},
      {"BossKill", [] { return CareerRecordMgr::Inst()->GetCompleteBossCnt(); }},
      {"Mission", [] { return ProfileMgr::Get<NavalBattleProfile>()->GetPassedMissionCntBysequence(); }},
      {"PVP1Kill", Counted<&GameEtcProfile::PVP1Kill>},
      {"PVP2Kill", Counted<&GameEtcProfile::PVP2Kill>},
      {"PVPWinCount", Counted<&GameEtcProfile::RankModeWinCnt>},
      {"CritCount", Counted<&GameEtcProfile::CritCount>},
      {"TotleFlyTime", Counted<&GameEtcProfile::TotleFlyTime>},
      {"SurvivalMaxWave", Counted<&GameEtcProfile::SurvivalMaxWave>},
      {"SurvivalKill", Counted<&GameEtcProfile::SurvivalKill>},
      {"VSPoint", [] { return UserProfile::Inst()->VSPoint; }},
      {"Exp", [] { return UserProfile::Inst()->Exp; }},
      {"Tech", [] { return ProfileMgr::Get<TechnologyProfile>()->GetFullTechCount(); }},
      {"A", Planes<PlaneCategory::A>},
      {"S", Planes<PlaneCategory::S>},
      {"X", Planes<PlaneCategory::X>},
      {"Engine", Stars<EquipmentType::Engine>},
      {"Airfoil", Stars<EquipmentType::Airfoil>},
      {"Armor", Stars<EquipmentType::Armor>},
  };
  // The tag must match the table's spelling exactly, odd ones included. An unknown tag counts as 0
  // and raises no error.
  const auto* source = std::ranges::find(sources, tag, &Source::Tag);
  return source == std::end(sources) ? 0 : source->Read();
}

// ---------------------------------------------------------------- how far he is

AchievementState AchievementProfile::GetAchievementState(int id) const { return Find(_states, id); }
bool AchievementProfile::IsReachAchievement(AchievementState state) { return state != AchievementState::Working; }

AchievementDetail AchievementProfile::CalcAchievementDetail(int id) const {
  const auto achievement = CfgDataCollection::Get<AchievementCfgData>()->GetAchievement(id);
  if (!achievement) return {};
  const int target = achievement->condition;
  const AchievementState state = GetAchievementState(id);
  // A reached achievement shows as complete whatever its counter says now, so a value that has
  // fallen since, such as the number of owned planes, doesn't undo it.
  if (IsReachAchievement(state)) return {state, target, target, 1};

  const int value = GetAchievementCurrentValue(achievement->tag);
  // A target of 0 would mean a division by zero. Otherwise 3 out of 10 gives 0.3.
  const float progress = target == 0 ? 0 : static_cast<float>(value) / static_cast<float>(target);
  // The state is only worked out for the caller. Unlike `NoteReached`, this records nothing.
  return {value >= target ? AchievementState::WaitReceive : AchievementState::Working, target, value, progress};
}

static std::vector<Ref<Achievement>> Ladder(const std::string& tag) {
  return CfgDataCollection::Get<AchievementCfgData>()->GetAchievementList(tag);
}
static const std::vector<std::string>& AllTags() {
  return CfgDataCollection::Get<AchievementCfgData>()->GetAllAchievementTag();
}

// The first achievement not yet received is the active one: with the first received and the second
// waiting, it is the second. When all are received the last one stays active, and a tag without
// achievements gives -1.
int AchievementProfile::GetActiveAchievementId(const std::string& achievementTag) const {
  int id = -1;
  for (const auto& achievement : Ladder(achievementTag)) {
    id = achievement->id;
    if (GetAchievementState(id) != AchievementState::Received) break;
  }
  return id;
}

std::vector<AchievementState> AchievementProfile::NoteReached(const std::string& tag) {
  const int value = GetAchievementCurrentValue(tag);  // once for all: some take long to count
  std::vector<AchievementState> states;
  for (const auto& achievement : Ladder(tag)) {
    AchievementState& state = _states[achievement->id];
    // States only move forward here. With a value of 25 and conditions 10, 20 and 30, the first
    // two become `WaitReceive` unless they are already received, and the third is left alone.
    if (!IsReachAchievement(state) && value >= achievement->condition) state = AchievementState::WaitReceive;
    states.push_back(state);
  }
  return states;
}
int AchievementProfile::GetStarNum(const std::string& tag) {
  // Waiting and received achievements both count as stars. Asking also records what has newly been
  // reached.
  return static_cast<int>(std::ranges::count_if(NoteReached(tag), IsReachAchievement));
}
int AchievementProfile::GetWaitReceiveAchiCnt() {
  ptrdiff_t waiting = 0;
  for (const std::string& tag : AllTags()) {
    // One ladder can add several, since each waiting achievement counts by itself.
    waiting += std::ranges::count(NoteReached(tag), AchievementState::WaitReceive);
  }
  return static_cast<int>(waiting);
}

// ---------------------------------------------------------------- new stars

std::vector<UnlockAchievementInfo> AchievementProfile::CompareAchievements() {
  // Must be read before the loop, which enters every tag in `_stars`. The first run only sets the
  // starting point, or else all stars earned earlier would be announced as new.
  const bool isFirst = _stars.empty();
  std::vector<UnlockAchievementInfo> news;
  for (const std::string& tag : AllTags()) {
    int& known = _stars[tag];
    const int stars = GetStarNum(tag);
    // The known number never goes down, so stars that are lost and won again are not announced
    // twice.
    if (stars <= known) continue;
    // A ladder with a single achievement shows all three stars for it.
    const int shown = Ladder(tag).size() == 1 ? 3 : stars;
    // Takes the old number before the next line overwrites it: going from 1 star to 2 reports 1
    // and 2. For a single achievement 3 is only shown, while the number kept is still 1.
    if (!isFirst) news.push_back({LocalizeUtils::GetAchievementName(tag), known, shown});
    known = stars;
  }
  return news;
}

bool AchievementProfile::NeedPopAchievementUI() { return Han::Exist() || BattleManager::Exist(); }

void AchievementProfile::RefreshAchievement() {
  // The comparison comes before the test for a place to show the page, so the known stars are
  // brought up to date in either case.
  const auto news = CompareAchievements();
  if (!NeedPopAchievementUI()) return;
  // News is added to what is still waiting, and the page receives the shared object itself.
  // Waiting entries bring the page up even if this refresh found nothing new.
  std::ranges::copy(news, std::back_inserter(_news->Waiting));
  if (!_news->Waiting.empty()) PageMgr::ShowBlockPage("PopPage_Achieve", PageParam::Hash("info", _news));
}
