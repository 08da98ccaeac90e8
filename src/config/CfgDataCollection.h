/*
 * Gives typed access to the design tables through two levels of storage. `Get<T>` looks at a slot
 * of its own for each type and returns at once when it is filled. Otherwise `Create` asks
 * `Loaded`, which finds or makes the object in the map shared by all types, and fills the slot.
 * The `Get` by name uses the map alone, so scripts and C++ code see the same object whichever asks
 * first. The named getters further down only pass on to `Get<T>`.
 */
#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/ICfgData.h"
#include "engine/type/Named.h"

// The tables are only declared here, so a change to one of them doesn't rebuild every file that
// includes this header. Code that uses the members of a table has to include that table's own
// header as well.
class AchievementCfgData;
class ACTModeOpenTimeCfgData;
class AIActionParaCfgData;
// Both "Ai" and "AI" occur in these names, and the case counts: a declaration in the wrong case
// still compiles, but it declares another class.
class AiBehaviourParamCfgData;
class AiGradeParamCfgData;
class AILocationWeightCfgData;
class AIMoveStateParamCfgData;
class AIPlaneAttrCfgData;
class AIPlaneBonusCfgData;
class AIStateArgCfgData;
class AnimationCfgData;
class AppCfgData;
class BaseGuardBattleCoordCfgData;
class BaseGuardBattleUnitAttrCfgData;
class BaseGuardBattleUnitCfgData;
class BigFightRwdCfgData;
class BossModeCfgData;
class BulletinCfgData;
class CareerCfgData;
class CareerRewardCfgData;
class CoatAttrCfgData;
class CoatCfgData;
class CoModeCfgData;
class DailyConsumeRwdCfgData;
class DailyFestivalFightRwdCfgData;
class DailyPeriodRwdCfgData;
class DailyRechargeRwdCfgData;
class DailySignRwdCfgData;
class DailyTaskCfgData;
class DuelModeCfgData;
class EquipmentAttrCfgData;
class EquipmentCfgData;
class ExpCfgData;
class FestivalExchangeCfgData;
class FestivalLoginRwdCfgData;
class FestivalPlaneIapPackData;
class FestivalShareCfgData;
class GameModeTimeCfgData;
class GiftCodeExchangeCfgData;
class GoldenHelmetCfgData;
class GrowFundCfgData;
class GrowUpCfgData;
class IAPProductCfgData;
class LabWeaponAttrCfgData;
class LeagueMatchCfgData;
class LevelRaceCfgData;
class LevelRaceDateLimitCfgData;
class LevelRaceDiffCfgData;
class LevelRaceExtraBonusCfgData;
class LevelRaceX2CfgData;
class LuckyChestCfgData;
class MatchAreaCfgData;
class MedalEtcCfgData;
class MedalOfHonorCfgData;
class MiscCfgData;
class MissileColliderSizeCfgData;
class NavalBattleCfgData;
class NavalBattleDramaTxtCfgData;
class NavalBattleUnitCoordCfgData;
class NewbieCarnivalCfgData;
class OnlineGameRwdExpCfgData;
class OnlineGameRwdGoldCfgData;
class OwnAvatarCfgData;
class PlaneBasePropertyCfgData;
class PlaneCommonAttrCfgData;
class PlaneEtcInfoCfgData;
class PlaneMiscCfgData;
class PlaneParameterCfgData;
class PlaneParaRelateRefCfgData;
class PremiumCfgData;
class ProductIdCfgData;
class RepositoryCfgData;
// These two are separate types in spite of the common beginning, so each has its own slot and its
// own object.
class ResExchangeCfgData_LuckyCoin;
class ResExchangeCfgData_Store;
class ScoreBoxCfgData;
class ScoreCalculateCfgData;
class ScuffleModeCfgData;
class StorePropCfgData;
class SumConsumeRwdCfgData;
class SumFestivalFightRwdCfgData;
class SumRechargeRwdCfgData;
class SurvivalModeCfgData;
class TeamCarnivalCfgData;
class TechAttrCfgData;
class TechCfgData;
class TechLimitCfgData;
class TerrainBoundaryCfgData;
class UIMiscCfgData;
class VipCfgData;
class WeaponAttrCfgData;
class WeaponPriceCfgData;
namespace Tarn {
// These two belong to `Tarn`. Declared outside the namespace they would be different types, with
// slots of their own and no link to the real tables.
class IAPCallbackUrlCfgData;
class IAPFestivalGiftCfgData;
}  // namespace Tarn

/// The design tables. Each is read when it is first asked for, and stays as it is until the program ends.
///
/// A new table is a class that implements one of the contracts in ICfgData.h, and needs no line here; its files stand
/// in the content folder "encrypted/configfile". Mistakes in them are told with file and row: see `CfgRows`.
class CfgDataCollection {
 public:
  /// `CfgDataCollection::Get<WeaponPriceCfgData>()`. `load` is false for a table that shall stay empty. An error while
  /// loading reaches the caller; the next call tries again.
  template <class T>
  static const Ref<T>& Get(bool load = true) {
    // `load` matters only while the slot is empty. If the first call is `Get<T>(false)`, the table
    // is made without being read, and a later `Get<T>(true)` finds the slot held and returns the
    // same unread table. Whoever wants an empty table has to ask before everyone else.
    if (!_table<T>.Held()) [[unlikely]]
      Create<T>(load);
    // This refers to the slot itself, which lives as long as the program, so a caller may keep the
    // reference. It is const, so nobody outside can put another table in its place.
    return _table<T>;
  }
  /// The same for scripts: `CfgDataCollection.Get("WeaponPriceCfgData")`
  static Ref<Object> Get(const std::string& name);

  /// Loads all tables that are not there yet, and logs which of them fail.
  static void ReloadAll();

  // The rest are names by which scripts of servers know the tables that were there first.

  // ---- planes
  static auto& GetPlaneBasePropertyCfgData(bool load = true) { return Get<PlaneBasePropertyCfgData>(load); }
  // `auto&` takes over the `const Ref<T>&` of `Get`, so no reference count changes. A plain `auto`
  // would copy the `Ref` at each call.
  static auto& GetPlaneEtcInfoCfgData(bool load = true) { return Get<PlaneEtcInfoCfgData>(load); }
  // Each getter has to hand `load` on. Left out, the default of `Get` would step in, and a table
  // that was to stay empty would be read.
  static auto& GetPlaneMiscCfgData(bool load = true) { return Get<PlaneMiscCfgData>(load); }
  static auto& GetPlaneParameterCfgData(bool load = true) { return Get<PlaneParameterCfgData>(load); }
  static auto& GetPlaneParaRelateRefCfgData(bool load = true) { return Get<PlaneParaRelateRefCfgData>(load); }

  // ---- weapons and refits
  static auto& GetCoatAttrCfgData(bool load = true) { return Get<CoatAttrCfgData>(load); }
  static auto& GetCoatCfgData(bool load = true) { return Get<CoatCfgData>(load); }
  static auto& GetEquipmentAttrCfgData(bool load = true) { return Get<EquipmentAttrCfgData>(load); }
  static auto& GetEquipmentCfgData(bool load = true) { return Get<EquipmentCfgData>(load); }
  static auto& GetMissileColliderSizeCfgData(bool load = true) { return Get<MissileColliderSizeCfgData>(load); }
  static auto& GetTechAttrCfgData(bool load = true) { return Get<TechAttrCfgData>(load); }
  static auto& GetTechCfgData(bool load = true) { return Get<TechCfgData>(load); }
  static auto& GetTechLimitCfgData(bool load = true) { return Get<TechLimitCfgData>(load); }
  static auto& GetWeaponAttrCfgData(bool load = true) { return Get<WeaponAttrCfgData>(load); }
  static auto& GetWeaponPriceCfgData(bool load = true) { return Get<WeaponPriceCfgData>(load); }

  // ---- settings
  static auto& GetAnimationCfgData(bool load = true) { return Get<AnimationCfgData>(load); }
  static auto& GetAppCfgData(bool load = true) { return Get<AppCfgData>(load); }
  // A getter and `Get<T>` fill the same slot: after `GetMiscCfgData()`, `Get<MiscCfgData>()`
  // returns the same object without loading again.
  static auto& GetMiscCfgData(bool load = true) { return Get<MiscCfgData>(load); }
  static auto& GetPlaneCommonAttrCfgData(bool load = true) { return Get<PlaneCommonAttrCfgData>(load); }
  static auto& GetUIMiscCfgData(bool load = true) { return Get<UIMiscCfgData>(load); }

  // ---- modes
  static auto& GetACTModeOpenTimeCfgData(bool load = true) { return Get<ACTModeOpenTimeCfgData>(load); }
  static auto& GetBossModeCfgData(bool load = true) { return Get<BossModeCfgData>(load); }
  static auto& GetCareerCfgData(bool load = true) { return Get<CareerCfgData>(load); }
  static auto& GetCareerRewardCfgData(bool load = true) { return Get<CareerRewardCfgData>(load); }
  static auto& GetCoModeCfgData(bool load = true) { return Get<CoModeCfgData>(load); }
  static auto& GetDuelModeCfgData(bool load = true) { return Get<DuelModeCfgData>(load); }
  static auto& GetGameModeTimeCfgData(bool load = true) { return Get<GameModeTimeCfgData>(load); }
  static auto& GetLevelRaceCfgData(bool load = true) { return Get<LevelRaceCfgData>(load); }
  static auto& GetLevelRaceDateLimitCfgData(bool load = true) { return Get<LevelRaceDateLimitCfgData>(load); }
  static auto& GetLevelRaceDiffCfgData(bool load = true) { return Get<LevelRaceDiffCfgData>(load); }
  static auto& GetLevelRaceExtraBonusCfgData(bool load = true) { return Get<LevelRaceExtraBonusCfgData>(load); }
  static auto& GetLevelRaceX2CfgData(bool load = true) { return Get<LevelRaceX2CfgData>(load); }
  static auto& GetScuffleModeCfgData(bool load = true) { return Get<ScuffleModeCfgData>(load); }
  static auto& GetSurvivalModeCfgData(bool load = true) { return Get<SurvivalModeCfgData>(load); }

  // ---- battles online
  static auto& GetLeagueMatchCfgData(bool load = true) { return Get<LeagueMatchCfgData>(load); }
  static auto& GetMatchAreaCfgData(bool load = true) { return Get<MatchAreaCfgData>(load); }
  static auto& GetMedalEtcCfgData(bool load = true) { return Get<MedalEtcCfgData>(load); }
  static auto& GetOnlineGameRwdExpCfgData(bool load = true) { return Get<OnlineGameRwdExpCfgData>(load); }
  static auto& GetOnlineGameRwdGoldCfgData(bool load = true) { return Get<OnlineGameRwdGoldCfgData>(load); }
  static auto& GetScoreCalculateCfgData(bool load = true) { return Get<ScoreCalculateCfgData>(load); }

  // ---- places
  static auto& GetTerrainBoundaryCfgData(bool load = true) { return Get<TerrainBoundaryCfgData>(load); }

  // ---- bases and ships
  static auto& GetBaseGuardBattleCoordCfgData(bool load = true) { return Get<BaseGuardBattleCoordCfgData>(load); }
  static auto& GetBaseGuardBattleUnitAttrCfgData(bool load = true) { return Get<BaseGuardBattleUnitAttrCfgData>(load); }
  static auto& GetBaseGuardBattleUnitCfgData(bool load = true) { return Get<BaseGuardBattleUnitCfgData>(load); }
  static auto& GetLabWeaponAttrCfgData(bool load = true) { return Get<LabWeaponAttrCfgData>(load); }
  static auto& GetNavalBattleCfgData(bool load = true) { return Get<NavalBattleCfgData>(load); }
  static auto& GetNavalBattleDramaTxtCfgData(bool load = true) { return Get<NavalBattleDramaTxtCfgData>(load); }
  static auto& GetNavalBattleUnitCoordCfgData(bool load = true) { return Get<NavalBattleUnitCoordCfgData>(load); }

  // ---- NPC planes
  static auto& GetAIActionParaCfgData(bool load = true) { return Get<AIActionParaCfgData>(load); }
  static auto& GetAiBehaviourParamCfgData(bool load = true) { return Get<AiBehaviourParamCfgData>(load); }
  static auto& GetAiGradeParamCfgData(bool load = true) { return Get<AiGradeParamCfgData>(load); }
  // The getter says "Ai" where the class says "AI". Scripts go by the getter's name, so making the
  // two alike would break their calls.
  static auto& GetAiLocationWeightCfgData(bool load = true) { return Get<AILocationWeightCfgData>(load); }
  static auto& GetAIMoveStateParamCfgData(bool load = true) { return Get<AIMoveStateParamCfgData>(load); }
  static auto& GetAIPlaneAttrCfgData(bool load = true) { return Get<AIPlaneAttrCfgData>(load); }
  static auto& GetAIPlaneBonusCfgData(bool load = true) { return Get<AIPlaneBonusCfgData>(load); }
  static auto& GetAIStateArgCfgData(bool load = true) { return Get<AIStateArgCfgData>(load); }

  // ---- activities
  static auto& GetAchievementCfgData(bool load = true) { return Get<AchievementCfgData>(load); }
  static auto& GetBigFightRwdCfgData(bool load = true) { return Get<BigFightRwdCfgData>(load); }
  static auto& GetBulletinCfgData(bool load = true) { return Get<BulletinCfgData>(load); }
  static auto& GetDailyConsumeRwdCfgData(bool load = true) { return Get<DailyConsumeRwdCfgData>(load); }
  static auto& GetDailyFestivalFightRwdCfgData(bool load = true) { return Get<DailyFestivalFightRwdCfgData>(load); }
  static auto& GetDailyPeriodRwdCfgData(bool load = true) { return Get<DailyPeriodRwdCfgData>(load); }
  static auto& GetDailyRechargeRwdCfgData(bool load = true) { return Get<DailyRechargeRwdCfgData>(load); }
  static auto& GetDailySignRwdCfgData(bool load = true) { return Get<DailySignRwdCfgData>(load); }
  static auto& GetDailyTaskCfgData(bool load = true) { return Get<DailyTaskCfgData>(load); }
  static auto& GetExpCfgData(bool load = true) { return Get<ExpCfgData>(load); }
  static auto& GetFestivalExchangeCfgData(bool load = true) { return Get<FestivalExchangeCfgData>(load); }
  static auto& GetFestivalLoginRwdCfgData(bool load = true) { return Get<FestivalLoginRwdCfgData>(load); }
  // The class has no "Cfg" in its name, unlike its neighbours, and the getter follows it.
  static auto& GetFestivalPlaneIapPackData(bool load = true) { return Get<FestivalPlaneIapPackData>(load); }
  static auto& GetFestivalShareCfgData(bool load = true) { return Get<FestivalShareCfgData>(load); }
  static auto& GetGiftCodeExchangeCfgData(bool load = true) { return Get<GiftCodeExchangeCfgData>(load); }
  static auto& GetGoldenHelmetCfgData(bool load = true) { return Get<GoldenHelmetCfgData>(load); }
  static auto& GetGrowFundCfgData(bool load = true) { return Get<GrowFundCfgData>(load); }
  static auto& GetGrowUpCfgData(bool load = true) { return Get<GrowUpCfgData>(load); }
  static auto& GetLuckyChestCfgData(bool load = true) { return Get<LuckyChestCfgData>(load); }
  static auto& GetMedalOfHonorCfgData(bool load = true) { return Get<MedalOfHonorCfgData>(load); }
  static auto& GetNewbieCarnivalCfgData(bool load = true) { return Get<NewbieCarnivalCfgData>(load); }
  static auto& GetOwnAvatarCfgData(bool load = true) { return Get<OwnAvatarCfgData>(load); }
  static auto& GetPremiumCfgData(bool load = true) { return Get<PremiumCfgData>(load); }
  static auto& GetProductIdCfgData(bool load = true) { return Get<ProductIdCfgData>(load); }
  static auto& GetRepositoryCfgData(bool load = true) { return Get<RepositoryCfgData>(load); }
  // The suffix is part of the class name, not an argument: this and the next getter reach two
  // different tables.
  static auto& GetResExchangeCfgData_LuckyCoin(bool load = true) { return Get<ResExchangeCfgData_LuckyCoin>(load); }
  static auto& GetResExchangeCfgData_Store(bool load = true) { return Get<ResExchangeCfgData_Store>(load); }
  static auto& GetScoreBoxCfgData(bool load = true) { return Get<ScoreBoxCfgData>(load); }
  static auto& GetStorePropCfgData(bool load = true) { return Get<StorePropCfgData>(load); }
  static auto& GetSumConsumeRwdCfgData(bool load = true) { return Get<SumConsumeRwdCfgData>(load); }
  static auto& GetSumFestivalFightRwdCfgData(bool load = true) { return Get<SumFestivalFightRwdCfgData>(load); }
  static auto& GetSumRechargeRwdCfgData(bool load = true) { return Get<SumRechargeRwdCfgData>(load); }
  static auto& GetTeamCarnivalCfgData(bool load = true) { return Get<TeamCarnivalCfgData>(load); }
  static auto& GetVipCfgData(bool load = true) { return Get<VipCfgData>(load); }

  // ---- shop
  static auto& GetIAPCallbackUrlCfgData(bool load = true) { return Get<Tarn::IAPCallbackUrlCfgData>(load); }
  // The namespace has to be written out, since this class stands outside `Tarn`.
  static auto& GetIAPFestivalGiftCfgData(bool load = true) { return Get<Tarn::IAPFestivalGiftCfgData>(load); }
  // Unlike the two getters above, this one reaches a class outside `Tarn`.
  static auto& GetIAPProductCfgData(bool load = true) { return Get<IAPProductCfgData>(load); }

 private:
  // One slot for each table type, shared by all source files because it is `inline`. `constinit`
  // has the compiler refuse a slot that would need code at startup, so a slot is simply empty
  // until `Create` fills it. `no_destroy` leaves the table alone at exit, so code that runs that
  // late can still read it.
  template <class T>
  [[clang::no_destroy]] static inline constinit Ref<T> _table;
  /// Not a part of `Get`, which has to be small enough to be inlined.
  template <class T>
  [[gnu::noinline]] static void Create(bool load) {
    // The slot is assigned last. If `Loaded` throws, the slot stays empty and the next `Get` comes
    // here again. If a script has already asked for the table by name, `Loaded` finds it in the
    // map, and this only copies the reference into the slot.
    _table<T> = AsNamed<T>(Loaded(TypeOf<T>(), load));
  }
  // Works on the runtime type, so this one function, compiled once, serves all tables; only the
  // small templates above exist once per type.
  static const Ref<Object>& Loaded(const Type& type, bool load);

  // The key is the address of the type's description, not its name, so a lookup compares pointers
  // and no strings. Tables made with `load` false are in here too, and so `ReloadAll` leaves them
  // unread.
  static std::map<const Type*, Ref<Object>> _tables;
  // Holds a second reference to tables that are in `_tables` as well. They are read again in
  // place, so references handed out earlier see the new contents.
  static std::vector<Ref<ICfgData>> _early;  // asked for before there was content
};
