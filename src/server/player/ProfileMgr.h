#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/type/Named.h"
#include "server/player/StoredSettingsWithKeyWrapper.h"

class AchievementProfile;
class BigFightRwdProfile;
class BulletinProfile;
class ChatEtcProfile;
class CoatProfile;
class DailyConsumeRwdProfile;
class DailyFestivalFightRwdProfile;
class DailyPeriodRwdProfile;
class DailyRechargeRwdProfile;
class DailyShareProfile;
class DailySignRwdProfile;
class DailyTaskProfile;
class EquipmentProfile;
class FestivalExchangeProfile;
class FestivalLoginRwdProfile;
class FestivalShareProfile;
class FriendSysProfile;
class GameEtcProfile;
class GiftCodeExchangeProfile;
class GiftMsgProfile;
class GoldenHelmetProfile;
class GoldenHelmetRankProfile;
class GrowFundProfile;
class GrowUpProfile;
class IAPFestivalGiftProfile;
class IAPRecordProfile;
class LevelRacePlaneProfile;
class LevelRaceProfile;
class LevelRaceX2Profile;
class LocalSettings;
class LocalUserProfile;
class LuckyChestProfile;
class MedalOfHonorProfile;
class NavalBattlePlaneProfile;
class NavalBattleProfile;
class NewbieRecordProfile;
class OwnAvatarProfile;
class PlaneProfile;
class PremiumProfile;
class PushPlaneProfile;
class RepositoryProfile;
class ReputationProfile;
class ScoreBoxProfile;
class SeasonProfile;
class SeenProfile;
class SumConsumeRwdProfile;
class SumFestivalFightRwdProfile;
class SumRechargeRwdProfile;
class TeamCarnivalProfile;
class TeamEtcProfile;
class TeamProfile;
class TechnologyProfile;
class VipProfile;
class WeaponProfile;
class WeekInfoProfile;
namespace Tarn {
class OAProfile;
}

/// All that the client knows of the player, one object for each feature. Ask for it at each use: at a login all begin
/// anew. Code that still holds an old one, like the callback of a call, does no harm.
///
/// A new profile is a class in the folder of its feature, and needs no line here.
class ProfileMgr {
 public:
  /// `ProfileMgr::Get<PlaneProfile>()`
  template <class T>
  static Ref<T> Get() {
    if (!_profile<T>.Held()) {
      _profile<T> = AsNamed<T>(Get(TypeOf<T>()));
      if (_profile<T>.Held()) _asked.push_back(&_profile<T>);
    }
    return _profile<T>;
  }
  /// The same for scripts: `ProfileMgr.Get("PlaneProfile")`
  static Ref<Object> Get(const std::string& name);
  static const Ref<Object>& Get(const Type& type);

  // ---- what this device keeps of the player, also when another one logs in
  static Ref<::LocalSettings> LocalSettings();
  static Ref<::LocalUserProfile> LocalUserProfile();
  /// Single values that are kept there for the player.
  static StoredSettingsWithKeyWrapper& Prefs();

  /// Another player logs in.
  static void Reset();
  /// How many players have logged in.
  static int Logins;

  // The rest are names by which scripts of servers know the profiles that were there first.

  // ---- what the player owns
  static auto PlaneProfile() { return Get<::PlaneProfile>(); }
  static auto WeaponProfile() { return Get<::WeaponProfile>(); }
  static auto EquipmentProfile() { return Get<::EquipmentProfile>(); }
  static auto TechnologyProfile() { return Get<::TechnologyProfile>(); }
  static auto CoatProfile() { return Get<::CoatProfile>(); }
  static auto OwnAvatar() { return Get<::OwnAvatarProfile>(); }
  static auto RepositoryProfile() { return Get<::RepositoryProfile>(); }
  static auto PremiumProfile() { return Get<::PremiumProfile>(); }
  static auto VipProfile() { return Get<::VipProfile>(); }
  static auto LuckyChestProfile() { return Get<::LuckyChestProfile>(); }
  static auto PushPlaneProfile() { return Get<::PushPlaneProfile>(); }

  // ---- how far he has come
  static auto AchievementProfile() { return Get<::AchievementProfile>(); }
  static auto GrowUpProfile() { return Get<::GrowUpProfile>(); }
  static auto GameEtcProfile() { return Get<::GameEtcProfile>(); }
  static auto ReputationProfile() { return Get<::ReputationProfile>(); }
  static auto WeekInfoProfile() { return Get<::WeekInfoProfile>(); }
  static auto LevelRaceProfile() { return Get<::LevelRaceProfile>(); }
  static auto LevelRaceX2Profile() { return Get<::LevelRaceX2Profile>(); }
  static auto LevelRacePlaneProfile() { return Get<::LevelRacePlaneProfile>(); }
  static auto NavalBattleProfile() { return Get<::NavalBattleProfile>(); }
  static auto NavalBattlePlaneProfile() { return Get<::NavalBattlePlaneProfile>(); }
  static auto MedalOfHonorProfile() { return Get<::MedalOfHonorProfile>(); }
  static auto SeasonProfile() { return Get<::SeasonProfile>(); }

  // ---- purchases
  static auto IAPRecordProfile() { return Get<::IAPRecordProfile>(); }
  static auto IAPFestivalGiftProfile() { return Get<::IAPFestivalGiftProfile>(); }
  static auto GrowFundProfile() { return Get<::GrowFundProfile>(); }

  // ---- tasks and activities
  static auto OAProfile() { return Get<Tarn::OAProfile>(); }
  static auto BulletinProfile() { return Get<::BulletinProfile>(); }
  static auto DailyTaskProfile() { return Get<::DailyTaskProfile>(); }
  static auto ScoreBoxProfile() { return Get<::ScoreBoxProfile>(); }
  static auto DailySignRwdProfile() { return Get<::DailySignRwdProfile>(); }
  static auto DailyPeriodRwdProfile() { return Get<::DailyPeriodRwdProfile>(); }
  static auto DailyShareProfile() { return Get<::DailyShareProfile>(); }
  static auto FestivalShareProfile() { return Get<::FestivalShareProfile>(); }
  static auto FestivalExchangeProfile() { return Get<::FestivalExchangeProfile>(); }
  static auto FestivalLoginRwdProfile() { return Get<::FestivalLoginRwdProfile>(); }
  static auto DailyFestivalFightRwdProfile() { return Get<::DailyFestivalFightRwdProfile>(); }
  static auto SumFestivalFightRwdProfile() { return Get<::SumFestivalFightRwdProfile>(); }
  static auto BigFightRwdProfile() { return Get<::BigFightRwdProfile>(); }
  static auto DailyConsumeRwdProfile() { return Get<::DailyConsumeRwdProfile>(); }
  static auto SumConsumeRwdProfile() { return Get<::SumConsumeRwdProfile>(); }
  static auto DailyRechargeRwdProfile() { return Get<::DailyRechargeRwdProfile>(); }
  static auto SumRechargeRwdProfile() { return Get<::SumRechargeRwdProfile>(); }
  static auto GiftCodeExchangeProfile() { return Get<::GiftCodeExchangeProfile>(); }
  static auto GoldenHelmetProfile() { return Get<::GoldenHelmetProfile>(); }
  static auto GoldenHelmetRankProfile() { return Get<::GoldenHelmetRankProfile>(); }
  static auto NewbieRecord() { return Get<::NewbieRecordProfile>(); }
  static auto TeamCarnivalProfile() { return Get<::TeamCarnivalProfile>(); }

  // ---- other players
  static auto FriendSysProfile() { return Get<::FriendSysProfile>(); }
  static auto TeamProfile() { return Get<::TeamProfile>(); }
  static auto TeamEtcProfile() { return Get<::TeamEtcProfile>(); }
  static auto ChatEtcProfile() { return Get<::ChatEtcProfile>(); }
  static auto GiftMsgProfile() { return Get<::GiftMsgProfile>(); }
  static auto SeenProfile() { return Get<::SeenProfile>(); }

 private:
  template <class T>
  [[clang::no_destroy]] static inline constinit Ref<T> _profile;
  static std::map<std::string, Ref<Object>> _made;  // by the names of their classes
  static std::vector<RefBase*> _asked;  // each `_profile` that is set
};
