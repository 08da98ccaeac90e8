#include "server/player/UserProfile.h"

#include "activities/SeasonProfile.h"
#include "app/lua/LuaEnvManager.h"
#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "config/modes/GameMode.h"
#include "core/content/GameConfig.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/OwnAvatarProfile.h"
#include "profiles/goods/PremiumProfile.h"
#include "profiles/goods/VipProfile.h"
#include "profiles/records/CareerRecordMgr.h"
#include "server/player/GameWatchdog.h"
#include "server/player/JsonProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/PlayerTagManager.h"
#include "server/player/ProfileMgr.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/TipsMar.h"

using GameFramework::GameConfig, GameFramework::Platform;
using Tarn::TimeManager;

// ---------------------------------------------------------------- who it is

std::string UserProfile::UserAvatar() const { return ProfileMgr::Get<OwnAvatarProfile>()->UserAvatar(); }

std::string UserProfile::PlayerTag() {
  const auto prefs = ProfileMgr::LocalUserProfile()->Prefs;
  std::string tag = prefs->GetString("PlayerTag");
  if (tag.empty()) prefs->SetString("PlayerTag", tag = PlayerTagManager::Encode(id));
  return tag;
}

bool UserProfile::InTeam() const { return TeamId != 0; }

std::string UserProfile::SocialUserId() const {
  switch (GameConfig::Platform()) {
    case Platform::GooglePlay:
      return GooglePlayId;
    case Platform::AppStore:
      return GameCenterId;
    case Platform::Amazon:
      return AmazonId;
    default:
      return "";
  }
}

void UserProfile::SetCreateAt(const std::string& createAt) {
  CreateAt = createAt;
  CreateAtTimestamp = Tarn::TimeFormatter::DateTimeStrToSeconds(createAt) - TimeManager::PRCZoneOffsetSeconds;
}

void UserProfile::SetZone(double zone) {
  Zone = zone;
  TimeManager::Inst()->UpdateTimezone(zone);
}

// ---------------------------------------------------------------- how far he has come

void UserProfile::SetLevel(int level) {
  if (Level >= 1 && Level < level) {
    GameWatchdog::PutEvent_PlayerUpgrade(level);
    GameWatchdog::RefreshAchievementDelay(Clock::Frame());
  }
  Level = level;
  GA::GameAnalysis::SetLevel(level);
}

void UserProfile::SetExp(int exp) {
  const auto& levels = CfgDataCollection::Get<ExpCfgData>();
  Exp = exp;
  SetLevel(levels->GetLevel(exp));
  ExpProgress = levels->CalcLevelProgress(exp);
}

void UserProfile::SetVSPoint(int point) {
  VSPoint = point;
  GameWatchdog::RefreshAchievementDelay(Clock::Frame());
}

// ---------------------------------------------------------------- what he can spend

int UserProfile::Diamond() const { return TotalDiamond - CreditDiamond; }
void UserProfile::SetDiamond(int total) { TotalDiamond = total; }

UserProfile::BalanceOf UserProfile::Balance(std::string_view costType) {
  const std::pair<std::string_view, BalanceOf> balances[] = {
      {"gold", {"Gold", &Gold}},
      {"diamond", {"Diamond", &TotalDiamond}},
      {"powerFragment", {"PowerFragment", &PowerFragment}},
      {"powerShard", {"PowerShard", &PowerShard}},
      {"powerCrystal", {"PowerCrystal", &PowerCrystal}},
      {"darkCrystal", {"DarkCrystal", &DarkCrystal}},
      {"coinL", {"CoinL", &CoinL}},
      {"keyC", {"KeyC", &KeyC}},
      {"coinF", {"CoinF", &CoinF}},
  };
  const auto* found = std::ranges::find(balances, costType, &std::pair<std::string_view, BalanceOf>::first);
  return found == std::end(balances) ? BalanceOf() : found->second;
}

void UserProfile::SetRepositoryTip(const std::string& tip) {
  const auto parts = Split(tip, ':');
  if (parts.size() < 2) throw FormatError("\"" + tip + "\" does not say how much of a resource was too much.");
  const std::string resource = LocalizeUtils::GetResNameByResId(std::string(parts[0]));
  const int count = ParseNumber<int>(parts[1]).value_or(0);
  TipsMar::Create(LanguageManager::GetValue("UpperLimitExchange", resource, count), TipsType::Recycle);
}

// ---------------------------------------------------------------- what other profiles keep

void UserProfile::SetUserAvatar(const std::string& avatar) { ProfileMgr::Get<OwnAvatarProfile>()->LoadAvatar(avatar); }
void UserProfile::SetSeasonVSPoint(int point) { ProfileMgr::Get<SeasonProfile>()->LoadSeasonPoint(point); }
void UserProfile::SetSeasonReward(int diamonds) { ProfileMgr::Get<SeasonProfile>()->LoadSeasonReward(diamonds); }
void UserProfile::SetTeamSeasonReward(int diamonds) {
  ProfileMgr::Get<SeasonProfile>()->LoadTeamSeasonReward(diamonds);
}
void UserProfile::SetVip(double expires) {
  ProfileMgr::Get<VipProfile>()->LoadProfile(TimeManager::CheckTime(expires));
}

static void LoadCareer(GameMode mode, const Value& record) {
  CareerRecordMgr::Inst()->LoadRecord(mode, ReadRecord(record));
}
void UserProfile::SetTaskBoss(const Value& record) { LoadCareer(GameMode::BOSS, record); }
void UserProfile::SetTaskCannonOnly(const Value& record) { LoadCareer(GameMode::CANNON_ONLY, record); }
void UserProfile::SetTaskDuel(const Value& record) { LoadCareer(GameMode::DUEL, record); }
void UserProfile::SetTaskScuffle(const Value& record) { LoadCareer(GameMode::SCUFFLE, record); }
void UserProfile::SetTutorialStage(const Value& record) { TutorialMgr::LoadRecordData(ReadRecord(record)); }

// ---------------------------------------------------------------- the rest

/// Only the server that the player is logged in to gets here, and only over a safe line: see `HttpClient`.
void UserProfile::SetLuaDebug(const std::string& script) { LuaEnvManager::RunForGameServer(script); }

void UserProfile::TakeSnapshot() { ProfileMgr::Get<PremiumProfile>()->TakeSnapshoot(); }

void UserProfile::Reset() { TypeOf<UserProfile>().CopyFields(New<UserProfile>().Get(), this); }

// ---------------------------------------------------------------- replies

namespace {

template <class T>
struct Argument;
template <class Owner, class T>
struct Argument<T Owner::*> : std::type_identity<T> {};
template <class Owner, class T>
struct Argument<void (Owner::*)(T)> : std::type_identity<std::remove_cvref_t<T>> {};

/// A field or a method of the record.
template <auto Target>
UserProfile::Property To(const char* key) {
  using Kind = decltype(Target);
  using T = typename Argument<Kind>::type;
  return {key, &typeid(T), [](UserProfile& profile, const Value& value) {
            if constexpr (std::is_member_function_pointer_v<Kind>) {
              (profile.*Target)(FromValue<T>(value));
            } else {
              profile.*Target = FromValue<T>(value);
            }
          }};
}

/// The texts that profiles read themselves, those first that others look at.
std::vector<UserProfile::Property> ProfileTexts() {
  std::multimap<int, UserProfile::Property> ordered;
  for (const Type* type : AllTypes()) {
    if (!type->Make || !type->Is(TypeOf<IJsonProfile>())) continue;
    const auto key = std::ranges::find(type->Fields, "ReplyKey", &Field::Name);
    if (key == type->Fields.end()) {
      Log::Error(std::string(type->Name) + " stays empty: it has no ReplyKey, as JsonProfile.h tells.");
      continue;
    }
    const int order = FromValue<int>(FindField(*type, nullptr, "ReplyTurn").Member->Get(nullptr));
    const auto load = [type](UserProfile&, const Value& value) {
      ProfileMgr::Get(*type).As<IJsonProfile>()->LoadProfile(ReadRecord(value));
    };
    ordered.emplace(order, UserProfile::Property{key->Get(nullptr).Text(), &typeid(std::string), load});
  }
  std::vector<UserProfile::Property> texts;
  for (auto& [order, text] : ordered) texts.push_back(std::move(text));
  return texts;
}

}  // namespace

const std::vector<UserProfile::Property>& UserProfile::Properties() {
  using P = UserProfile;
  static const Property own[] = {
      // These two come first: stored settings and dates need them.
      To<&P::id>("id"),
      To<&P::SetZone>("Zone"),

      To<&P::GameCenterId>("GameCenterId"),
      To<&P::GooglePlayId>("GooglePlayId"),
      To<&P::AmazonId>("AmazonId"),
      // The name stands in sentences, like those of others.
      {"UserAlias", &typeid(std::string),
       [](P& player, const Value& name) { player.UserAlias = InputFilter::OneLine(FromValue<std::string>(name)); }},
      To<&P::SetUserAvatar>("UserAvatar"),
      To<&P::Linked>("Linked"),
      To<&P::SetCreateAt>("CreateAt"),
      To<&P::CreateAtTimestamp>("CreateAtTimestamp"),
      To<&P::TeamId>("TeamId"),
      To<&P::BuyIAP>("BuyIAP"),
      To<&P::ForbiddenChatTime>("ForbiddenChatTime"),

      To<&P::SetLevel>("Level"),
      To<&P::SetExp>("Exp"),
      To<&P::ExpProgress>("ExpProgress"),
      To<&P::Gold>("Gold"),
      To<&P::SetDiamond>("Diamond"),
      To<&P::CreditDiamond>("CreditDiamond"),
      To<&P::CoinF>("CoinF"),
      To<&P::CoinL>("CoinL"),
      To<&P::KeyC>("KeyC"),
      To<&P::PowerFragment>("PowerFragment"),
      To<&P::PowerShard>("PowerShard"),
      To<&P::PowerCrystal>("PowerCrystal"),
      To<&P::DarkCrystal>("DarkCrystal"),
      To<&P::SetVSPoint>("VSPoint"),

      To<&P::SetSeasonVSPoint>("SeasonVSPoint"),
      To<&P::SetSeasonReward>("SeasonReward"),
      To<&P::SetTeamSeasonReward>("TeamSeasonReward"),
      To<&P::SetVip>("Vip"),
      To<&P::SetTaskBoss>("TaskBoss"),
      To<&P::SetTaskCannonOnly>("TaskCannonOnly"),
      To<&P::SetTaskDuel>("TaskDuel"),
      To<&P::SetTaskScuffle>("TaskScuffle"),
      To<&P::SetTutorialStage>("TutorialStage"),
      To<&P::SetRepositoryTip>("RepositoryTip"),
  };
  static const std::vector<Property> properties = [&] {
    std::vector<Property> all(std::begin(own), std::end(own));
    std::ranges::move(ProfileTexts(), std::back_inserter(all));
    all.push_back(To<&P::SetLuaDebug>("LuaDebug"));  // last, since the script may look at all of them
    return all;
  }();
  return properties;
}
