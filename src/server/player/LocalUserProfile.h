#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/weapons/WeaponType.h"
#include "engine/type/Marked.h"
#include "server/player/StoredSettingsWithKeyWrapper.h"

/// What a player has chosen on this device, whatever account he uses.
class LocalUserProfile : public Object {
  // What follows from a change of the fields below.
  void ChangePad();
  void ChangeRevert();

 public:
  LocalUserProfile();

  /// The player's own part of the stored settings, open to all features.
  const Ref<StoredSettingsWithKeyWrapper> Prefs;
  void Save();
  /// Another player has logged in: his choices count from now on. What fails is logged, and the rest left out.
  void ImportLocalUserData();

  // ---- steering
  Marked<bool, &LocalUserProfile::ChangePad> IsControlPad{this};  // with a stick on the screen, not by tilting
  Marked<bool, &LocalUserProfile::ChangeRevert> IsRevertY{this};
  bool IsOpenDFM = true;  // aims along in dogfights

  // ---- planes; `PlaneProfile` sees to it that the player owns them
  void SetCurrentPlane(int planeId);
  void SetPlane1(int planeId);
  void SetPlane2(int planeId);
  void SetPlane3(int planeId);
  void SetPracticePlane1(int planeId);
  void SetPracticePlane2(int planeId);
  void SetPracticePlane3(int planeId);
  void SetExercisePlane1(int planeId);
  void SetExercisePlane2(int planeId);
  void SetExercisePlane3(int planeId);
  void SetFreeFlyPlane(int planeId);

  // ---- weapons: one of each kind is active
  /// The free one where there was no choice.
  int GetActiveWeapon(WeaponType weaponType) const;
  void SwitchWeapon(int weaponId, bool playAudio);
  void SetCurrentCannon(const std::string& weapon);
  void SetCurrentMissile(const std::string& weapon);

  // ---- what is new, until the player has looked at it
  bool CareereModeNew() const;
  void SetCareereModeNew(bool isNew);
  bool NavalBattleModeNew() const;
  void SetNavalBattleModeNew(bool isNew);
  bool LevelRaceModeNew() const;
  void SetLevelRaceModeNew(bool isNew);
  bool AnyNewMode() const;
  /// Planes that were unlocked, by the names of their models.
  int GetNewUnclockPlaneCnt() const;
  bool IsNewUnlockPlane(const std::string& planeCode) const;
  void AddNewUnlockPlane(int planeId);
  void AddNewUnlockPlane(const std::vector<int>& newPlaneList);
  void ShowPlane(const std::string& planeCode);
  /// The level that the player has reached, until he has been told what it opens.
  int UntoldLevel() const;
  void SetUntoldLevel(int level);
  bool GetNewPlaneForPvp() const;
  void SetNewPlaneForPvp(bool value);

  // ---- other services
  std::string Token() const;
  void SetToken(const std::string& token);
  bool FBConnected() const;
  void SetFBConnected(bool connected);
  std::string VungleShowRecord() const;
  void SetVungleShowRecord(const std::string& record);

  // ---- the player's part of the stored settings for scripts of servers, which don't see `Prefs`. These throw while
  // nobody is logged in: the names would be those of the device's own settings.
  bool GetBool(const std::string& key, bool defaultVal) const;
  int GetInt(const std::string& key, int defaultVal) const;
  float GetFloat(const std::string& key, float defaultVal) const;
  std::string GetString(const std::string& key, const std::string& defaultVal) const;
  void SetBool(const std::string& key, bool val);
  void SetInt(const std::string& key, int val);
  void SetFloat(const std::string& key, float val);
  void SetString(const std::string& key, const std::string& val);

 private:
  StoredSettingsWithKeyWrapper& NeedOwn() const;
  void LoadNewUnlockPlane();
  void StoreNewUnlockPlane();
  void LoadLocalActiveWeapon();
  void RecordPlayerLevel();
  bool IsNew(const char* key) const;

  std::vector<std::string> _newUnlockPlane;
  std::map<WeaponType, int> _activeWeapon;
};
