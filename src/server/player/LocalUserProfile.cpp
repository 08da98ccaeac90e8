/*
 * Keeps a player's choices in the stored settings under names that begin with his id, and holds
 * some of them in memory: steering, the active weapon of each kind and the planes he has yet to
 * look at. `ImportLocalUserData` fills these from the store after a login, so `UserProfile` must
 * have the new id and level by then. Later changes to weapons and new planes go to memory and
 * store together. The token is kept in `SecretStore`, but its name is made in the same way.
 */
#include "server/player/LocalUserProfile.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "core/Debugger.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/asset/SecretStore.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"
#include "profiles/planes/LevelRacePlaneProfile.h"
#include "profiles/planes/NavalBattlePlaneProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/planes/WeaponProfile.h"
#include "profiles/records/LevelRaceProfile.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"

using Tarn::Debugger;

// The stored names of the marks for new modes.
static constexpr const char* kNewCareer = "NewModeCareer";
// Players' stores may hold marks under these names. With a changed text the old mark is no longer
// found, and a mode that the player has seen counts as new again.
static constexpr const char* kNewNavalBattle = "NewModeNavalBattle";
static constexpr const char* kNewPvp4 = "NewPvp4New";
static constexpr const char* kNewLevelRace = "NewModeLevelRace";

// For player 42 the key "Token" becomes "42_Token". With id 0 the key is logged and returned bare,
// which is why `NeedOwn` stops scripts before they get this far.
static std::string MakeKey(const std::string& key) {
  const int id = UserProfile::Inst()->id;
  if (id) return std::to_string(id) + "_" + key;
  Log::Error("Id is not set " + key);
  return key;
}

// The function itself is handed over, so the id is read when a name is made. That lets this one
// object serve one player after another.
LocalUserProfile::LocalUserProfile() : Prefs(New<StoredSettingsWithKeyWrapper>(&MakeKey)) {}

// Both stores have to be saved, since the token is not among `Prefs`.
void LocalUserProfile::Save() {
  Prefs->Save();
  SecretStore::Save();
}

void LocalUserProfile::ImportLocalUserData() {
  try {
    // One `try` spans all the steps, so a step that throws also skips those below it.
    LoadNewUnlockPlane();

    ProfileMgr::Get<PlaneProfile>()->RestoreSelected();
    ProfileMgr::Get<LevelRacePlaneProfile>()->LoadProfile();
    ProfileMgr::Get<NavalBattlePlaneProfile>()->LoadProfile();

    // This asks `WeaponProfile` for amounts, so the player's weapons must be known before the
    // import. Otherwise his choices would give way to the free weapons, in the store as well.
    LoadLocalActiveWeapon();
    RecordPlayerLevel();
    IsControlPad.Keep(Prefs->GetBool("IsControlPad"));
    IsRevertY.Keep(Prefs->GetBool("IsRevertY"));
    // A plain field without a method for its changes: whoever sets it must also store "OpenDFM"
    // himself.
    IsOpenDFM = Prefs->GetBool("OpenDFM");
  } catch (const std::exception& error) {
    Debugger::LogError("客户端本地存档载入出错 !!!");
    Debugger::LogException(error);
  }
}

void LocalUserProfile::ChangePad() { Prefs->SetBool("IsControlPad", IsControlPad); }
void LocalUserProfile::ChangeRevert() { Prefs->SetBool("IsRevertY", IsRevertY); }

// ---------------------------------------------------------------- planes

void LocalUserProfile::SetCurrentCannon(const std::string& weapon) { Prefs->SetString("CurrentCannon", weapon); }
void LocalUserProfile::SetCurrentMissile(const std::string& weapon) { Prefs->SetString("CurrentMissile", weapon); }
void LocalUserProfile::SetCurrentPlane(int planeId) { Prefs->SetInt("CurrentPlane", planeId); }
void LocalUserProfile::SetPlane1(int planeId) { Prefs->SetInt("Plane1", planeId); }
void LocalUserProfile::SetPlane2(int planeId) { Prefs->SetInt("Plane2", planeId); }
void LocalUserProfile::SetPlane3(int planeId) { Prefs->SetInt("Plane3", planeId); }
// The stored names are spelled "PractivePlane". Players' choices lie under them, so another
// spelling here would no longer find those.
void LocalUserProfile::SetPracticePlane1(int planeId) { Prefs->SetInt("PractivePlane1", planeId); }
void LocalUserProfile::SetPracticePlane2(int planeId) { Prefs->SetInt("PractivePlane2", planeId); }
void LocalUserProfile::SetPracticePlane3(int planeId) { Prefs->SetInt("PractivePlane3", planeId); }
void LocalUserProfile::SetExercisePlane1(int planeId) { Prefs->SetInt("ExercisePlane1", planeId); }
void LocalUserProfile::SetExercisePlane2(int planeId) { Prefs->SetInt("ExercisePlane2", planeId); }
void LocalUserProfile::SetExercisePlane3(int planeId) { Prefs->SetInt("ExercisePlane3", planeId); }
void LocalUserProfile::SetFreeFlyPlane(int planeId) { Prefs->SetInt("FreeFlyPlane", planeId); }

// ---------------------------------------------------------------- weapons

int LocalUserProfile::GetActiveWeapon(WeaponType weaponType) const {
  // An entry of 0 or less counts as no choice, just like a missing one.
  const auto active = _activeWeapon.find(weaponType);
  if (active != _activeWeapon.end() && active->second > 0) return active->second;
  return CfgDataCollection::Get<WeaponPriceCfgData>()->GetFreeWeapon(weaponType);
}

// Makes a weapon the active one of its kind, which is taken from the weapon's attributes; an
// unknown id changes nothing. Map and store are updated before the messages go out, so listeners
// that call `GetActiveWeapon` find the new weapon. The messages are sent even if the weapon was
// active already.
void LocalUserProfile::SwitchWeapon(int weaponId, bool playAudio) {
  const auto weapon = CfgDataCollection::Get<WeaponAttrCfgData>()->GetWeaponAttr(weaponId);
  if (!weapon) return;
  const WeaponType type = weapon->WType;
  // Read before the entry is replaced, since the sound is only for a real change.
  const int before = GetActiveWeapon(type);
  _activeWeapon[type] = weaponId;
  // The name of the enum value is the stored name, and `LoadLocalActiveWeapon` reads it back.
  // Renaming a value would lose the choice.
  Prefs->SetInt(EnumName(type), weaponId);

  if (weaponId != before && playAudio) UnitsAudioHelper::PlayeUIClip("ActiveWeapon");
  Messenger::Broadcast("SwitchActiveWeapon");
  if (type == WeaponType::Missile || type == WeaponType::MissileGr) {
    Messenger::Broadcast("SwitchMissileInMenu", weaponId);
  }
}

/// A weapon that the player has used up gives way to the free one.
void LocalUserProfile::LoadLocalActiveWeapon() {
  _activeWeapon.clear();
  for (const auto& [type, freeWeapon] : CfgDataCollection::Get<WeaponPriceCfgData>()->FreeWeaponDic) {
    const int weaponId = Prefs->GetInt(EnumName(type), freeWeapon);
    if (ProfileMgr::Get<WeaponProfile>()->GetAmount(weaponId) >= 1) {
      _activeWeapon[type] = weaponId;
    } else {
      // This also overwrites the stored choice, so a used-up weapon does not return by itself once
      // the player has more of it.
      SwitchWeapon(freeWeapon, true);
      // `SwitchWeapon` goes by the kind in the weapon's attributes and returns early for an
      // unknown id. This line fills the entry of `type` in either case.
      _activeWeapon[type] = freeWeapon;
    }
  }
}

// ---------------------------------------------------------------- what is new

/// Marks the modes that have opened since the player was last here; on a new device none.
void LocalUserProfile::RecordPlayerLevel() {
  // Without a record the present level stands in for it, so `recorded < limit` and `level >=
  // limit` can't both hold.
  const int level = UserProfile::Inst()->Level, recorded = Prefs->GetInt("RecordedLev", level);
  for (const auto& [key, opensAt] : {
           std::pair(kNewCareer, "CareerLimitLev"),
           {kNewNavalBattle, "NavalBattleLimitLev"},
           {kNewPvp4, "Pvp4LimitLev"},
           {kNewLevelRace, "LevelRaceLimitLev"},
       }) {
    const int limit = GameFuncMgr::LimitLevel(opensAt);
    // Going from level 9 to 12 marks modes with limits of 10 and 12, but not one of 15. A mark
    // that exists is left alone, even one that was set to false because the player has seen the
    // mode.
    if (recorded < limit && level >= limit && !Prefs->HasKey(key)) Prefs->SetBool(key, true);
  }
  // Stored after the loop, as the starting point for the next comparison.
  Prefs->SetInt("RecordedLev", level);
}

bool LocalUserProfile::IsNew(const char* key) const { return Prefs->GetInt(key, 1) != 0; }
// A missing mark reads as 1, so the mark alone would also show locked modes as new. The check for
// the unlocking prevents that.
bool LocalUserProfile::CareereModeNew() const { return GameFuncMgr::IsCareerUnlocked() && IsNew(kNewCareer); }
bool LocalUserProfile::NavalBattleModeNew() const {
  return GameFuncMgr::IsNavalBattleUnlocked() && IsNew(kNewNavalBattle);
}
bool LocalUserProfile::LevelRaceModeNew() const { return GameFuncMgr::IsLevelRaceUnlocked() && IsNew(kNewLevelRace); }
void LocalUserProfile::SetCareereModeNew(bool isNew) { Prefs->SetBool(kNewCareer, isNew); }
void LocalUserProfile::SetNavalBattleModeNew(bool isNew) { Prefs->SetBool(kNewNavalBattle, isNew); }
void LocalUserProfile::SetLevelRaceModeNew(bool isNew) { Prefs->SetBool(kNewLevelRace, isNew); }

bool LocalUserProfile::AnyNewMode() const {
  // Only there because the call needs a variable to fill; its return value decides whether the
  // race counts.
  int rest = 0;
  return CareereModeNew() || NavalBattleModeNew() ||
         (LevelRaceModeNew() && ProfileMgr::Get<LevelRaceProfile>()->CalcOpenTimeOffset(rest));
}

void LocalUserProfile::LoadNewUnlockPlane() {
  // Emptied before the parsing, so that a text which fails there does not leave the planes of the
  // player before.
  _newUnlockPlane.clear();
  const Value stored = Json::Parse(Prefs->GetString("NewUnlockPlane", "[]"));
  for (const Value& planeCode : stored.Items()) _newUnlockPlane.push_back(planeCode.Text());
}
void LocalUserProfile::StoreNewUnlockPlane() {
  Prefs->SetString("NewUnlockPlane", Json::Write(ToValue(_newUnlockPlane)));
}

int LocalUserProfile::GetNewUnclockPlaneCnt() const { return static_cast<int>(_newUnlockPlane.size()); }
bool LocalUserProfile::IsNewUnlockPlane(const std::string& planeCode) const {
  return std::ranges::count(_newUnlockPlane, planeCode);
}
void LocalUserProfile::AddNewUnlockPlane(int planeId) { AddNewUnlockPlane(std::vector{planeId}); }
// Compares the names of models, not ids, so two planes with one model are listed once. If the list
// holds A and the ids give A, B and B, only B is added. The store is written once at the end, and
// only if the list has grown.
void LocalUserProfile::AddNewUnlockPlane(const std::vector<int>& newPlaneList) {
  const size_t before = _newUnlockPlane.size();
  for (const int planeId : newPlaneList) {
    const std::string planeCode = CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlanePrefabName(planeId);
    if (!IsNewUnlockPlane(planeCode)) _newUnlockPlane.push_back(planeCode);
  }
  if (_newUnlockPlane.size() > before) StoreNewUnlockPlane();
}
void LocalUserProfile::ShowPlane(const std::string& planeCode) {
  // `std::erase` returns how many it removed, so nothing is stored for a plane that was not in the
  // list.
  if (std::erase(_newUnlockPlane, planeCode)) StoreNewUnlockPlane();
}

int LocalUserProfile::UntoldLevel() const { return Prefs->GetInt("UntoldLevel"); }
void LocalUserProfile::SetUntoldLevel(int level) {
  Prefs->SetInt("UntoldLevel", level);
  // Saved at once, unlike most setters here.
  Prefs->Save();
}

bool LocalUserProfile::GetNewPlaneForPvp() const { return Prefs->GetBool("newPlaneForPvp"); }
void LocalUserProfile::SetNewPlaneForPvp(bool value) { Prefs->SetBool("newPlaneForPvp", value); }

// ---------------------------------------------------------------- other services

std::string LocalUserProfile::Token() const { return SecretStore::Get(Prefs->MakeKey("Token")); }
// `SecretStore` is called directly, so the player's id has to be put into the name here. Without
// it, accounts on one device would share a token.
void LocalUserProfile::SetToken(const std::string& token) { SecretStore::Set(Prefs->MakeKey("Token"), token); }
bool LocalUserProfile::FBConnected() const { return Prefs->GetBool("FBConnected"); }
void LocalUserProfile::SetFBConnected(bool connected) { Prefs->SetBool("FBConnected", connected); }
std::string LocalUserProfile::VungleShowRecord() const { return Prefs->GetString("VungleShowRecord"); }
void LocalUserProfile::SetVungleShowRecord(const std::string& record) { Prefs->SetString("VungleShowRecord", record); }

// ---------------------------------------------------------------- for scripts

StoredSettingsWithKeyWrapper& LocalUserProfile::NeedOwn() const {
  // A `throw` in one branch leaves the result a reference to the object behind `Prefs`, so nothing
  // is copied.
  return UserProfile::Inst()->id ? *Prefs : throw Error("Nobody is logged in who could have settings of his own.");
}

bool LocalUserProfile::GetBool(const std::string& key, bool defaultVal) const {
  return NeedOwn().GetBool(key, defaultVal);
}
int LocalUserProfile::GetInt(const std::string& key, int defaultVal) const { return NeedOwn().GetInt(key, defaultVal); }
float LocalUserProfile::GetFloat(const std::string& key, float defaultVal) const {
  return NeedOwn().GetFloat(key, defaultVal);
}
std::string LocalUserProfile::GetString(const std::string& key, const std::string& defaultVal) const {
  return NeedOwn().GetString(key, defaultVal);
}
// `NeedOwn` runs before the write, so without a player nothing is stored under a bare name.
void LocalUserProfile::SetBool(const std::string& key, bool val) { NeedOwn().SetBool(key, val); }
void LocalUserProfile::SetInt(const std::string& key, int val) { NeedOwn().SetInt(key, val); }
void LocalUserProfile::SetFloat(const std::string& key, float val) { NeedOwn().SetFloat(key, val); }
void LocalUserProfile::SetString(const std::string& key, const std::string& val) { NeedOwn().SetString(key, val); }
