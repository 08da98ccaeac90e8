#include "ui/social/profile/PopPage_Profile.h"

#include "activities/SeasonProfile.h"
#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "config/modes/CareerCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "engine/text/Text.h"
#include "messaging/TeamProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/records/GameEtcProfile.h"
#include "profiles/records/ReputationProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

using Tarn::TimeFormatter;

// ---------------------------------------------------------------- the facts

namespace {

struct Record {
  int Medals, SeasonMedals;
  const PlaneProfile& Planes;
  const GameEtcProfile& Counts;
};

std::string Number(int number) { return LocalNumbers::Text(number); }
std::string Duration(int seconds) { return TimeFormatter::FormatTime(seconds, TimeFormatter::TimeUnitType::t3); }

struct Fact {
  const char* Label;
  std::string (*Write)(const Record& player);
};
constexpr Fact kFacts[] = {
    {"TotalMedal", [](const Record& player) { return Number(player.Medals); }},
    {"SeasonMedal", [](const Record& player) { return Number(player.SeasonMedals); }},
    {"PlaneOwned", [](const Record& player) { return Number(static_cast<int>(player.Planes.OwnerPlanes().size())); }},
    {"TotleCareerTime", [](const Record& player) { return Duration(player.Counts.CareerFlyTime); }},
    {"StarGetInCareer",
     [](const Record& player) {
       const int most = CfgDataCollection::Get<CareerCfgData>()->GetMaxStarWholeCareer();
       return Number(player.Counts.CareerTotalStar) + "/" + Number(most);
     }},
    {"YGTime", [](const Record& player) { return Duration(player.Counts.YGTime); }},
    {"RankModeTime", [](const Record& player) { return Duration(player.Counts.RankModeTime); }},
    {"RankModeCnt", [](const Record& player) { return Number(player.Counts.RankModeCnt); }},
    {"RankModeWinCnt", [](const Record& player) { return Number(player.Counts.RankModeWinCnt); }},
    {"ActivityModeTime", [](const Record& player) { return Duration(player.Counts.ActivityModeTime); }},
    {"ActivityModeCnt", [](const Record& player) { return Number(player.Counts.ActivityModeCnt); }},
    {"ActivityModeWinCnt", [](const Record& player) { return Number(player.Counts.ActivityModeWinCnt); }},
};

void ShowFacts(const Collection<ProfileDataContext>& rows, const Record& player) {
  for (const auto& row : rows.Items()) row->Val = kFacts[row->PositionIndex].Write(player);
}

/// The records of the player and of others have this under the same names.
template <class Player>
void ShowPerson(PopPage_Profile& page, Player& player) {
  page.PlayerAlias = player.UserAlias;
  page.PlayerTag = "#" + player.PlayerTag();
  page.LevelStr =
      std::string(Trim(LanguageManager::GetValue("LV"))) + LanguageManager::GetLanguageColon() + Number(player.Level);
  page.ExpProgress = player.ExpProgress;
  const auto& levels = CfgDataCollection::Get<ExpCfgData>();
  const bool isHighest = player.Level >= levels->MaxLevel();
  const int needed = levels->GetLevelUpNeedExp(isHighest ? levels->MaxLevel() - 1 : player.Level);
  const int gained = isHighest ? needed : player.Exp - levels->GetMinExp(player.Level);
  page.ExpStr = Number(gained) + "/" + Number(needed);
}

}  // namespace

// ---------------------------------------------------------------- opening and closing

void PopPage_Profile::OnCreate() {
  int count = 0;
  for (const Fact& fact : kFacts) {
    UIBindingHelper::GetItem(count++, DataList)->Label = LanguageManager::GetAddColonValue(fact.Label, AppendPos::Rear);
  }
}

void PopPage_Profile::OnBringIn() {
  CoverHall();
  Owner().SetSiblingIndex(INT_MAX);  // above all others
  const int me = UserProfile::Inst()->id;
  playerId = Param.GetInt("playerId", me);
  IsMe = playerId == me;
  if (IsMe) {
    RefreshMyProfile();
    Messenger::AddListener("UserProfileUpdated", WhileOpen(&PopPage_Profile::RefreshMyProfile));
  } else if (const auto profile = Param["profile"].To<Ref<PlayerProfile>>(nullptr)) {
    RefreshOtherProfile(profile);
  }
  CallWhileOpen(&PopPage_Profile::RefreshReputation, 0, 1);
}

void PopPage_Profile::OnDismiss() {
  Param.Clear();
  if (const auto main = FindOpenPage<MainPage>()) main->EnterMe();
  Messenger::Broadcast("CloseExpanded", MessengerMode::DontRequireListener);
}
void PopPage_Profile::OnTapReturn() { Hide(); }

// ---------------------------------------------------------------- whose card it is

void PopPage_Profile::RefreshMyProfile() {
  const auto user = UserProfile::Inst();
  const auto team = ProfileMgr::Get<TeamProfile>();
  ShowPerson(*this, *user);
  AvatarIcon = user->UserAvatar();
  HasTeam = user->InTeam();
  if (HasTeam) TeamAvatar = team->TeamAvatar;
  TeamName = HasTeam ? team->TeamName : LanguageManager::GetValue("NoTeam");
  ShowFacts(DataList, {user->VSPoint, ProfileMgr::Get<SeasonProfile>()->SeasonVSPoint, *ProfileMgr::Get<PlaneProfile>(),
                       *ProfileMgr::Get<GameEtcProfile>()});
  UpdateReputation(ProfileMgr::Get<ReputationProfile>());
}

void PopPage_Profile::RefreshOtherProfile(const Ref<PlayerProfile>& profile) {
  ShowPerson(*this, *profile);
  AvatarIcon = profile->UserAvatar;
  HasTeam = profile->TeamId > 0;
  TeamAvatar = profile->TeamAvatar;
  TeamName = HasTeam ? profile->TeamName : LanguageManager::GetValue("NoTeam");
  ShowFacts(DataList, {profile->VSPoint, profile->SeasonVSPoint, *profile->PlaneProfile, *profile->GameEtcProfile});
  UpdateReputation(profile->ReputationProfile);
}

// ---------------------------------------------------------------- reputation

void PopPage_Profile::RefreshReputation() {
  if (IsMe) UpdateReputation(ProfileMgr::Get<ReputationProfile>());
}

void PopPage_Profile::UpdateReputation(const Ref<ReputationProfile>& reputation) {
  Reputation = reputation->ReputationValue;
  ReputationRecoverTime = "";
  if (reputation->CanBattle()) {
    ReputationTip = LanguageManager::GetValue("ReputationMsg1", Reputation.GetValue());
    return;
  }
  ReputationTip = LanguageManager::GetValue("ReputationMsg2");
  if (!IsMe) return;
  const int64_t seconds = reputation->RefreshReputationValue();
  if (seconds <= 0) return CancelCalls(&PopPage_Profile::RefreshReputation);
  const std::string time = TimeFormatter::FormatTime(static_cast<double>(seconds), TimeFormatter::TimeUnitType::t1);
  ReputationRecoverTime = LanguageManager::GetValue("ReputationDeliverMsg", "<color=#93BFF4FF>" + time + "</color>");
}

// ---------------------------------------------------------------- taps

void PopPage_Profile::OnTapEditName() { PageMgr::ShowPopPage("PopPage_ChangeAlias"); }
void PopPage_Profile::OnTapAvatar() {
  if (IsMe) PageMgr::ShowPopPage("PopPage_AvatarEdit");
}
void PopPage_Profile::OnTapViewCluster() {
  if (!IsMe) ProfileUtils::ViewOtherPlayerAirportFleet(playerId, PlayerAlias);
}
void PopPage_Profile::OnTapReputationInfo() { PageMgr::ShowPopPage("PopPage_ReputationInfo"); }

}  // namespace TarnGUI
