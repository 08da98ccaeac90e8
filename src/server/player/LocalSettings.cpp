/*
 * Holds an account's settings as fields and keeps them in step with the store. A Change method
 * writes its field under a name with the user id and, for music, picture and frame rate, also
 * passes it on to the part of the game concerned. Button places live in `_places` and in the
 * store: `SetKeyPosition` writes both, while `GetSingleKeyPosition` reads only the map. `Reload`
 * has to run after the user id has changed, since it fills the fields and the map from that
 * account's names.
 */
#include "server/player/LocalSettings.h"

#include "app/scenes/FPSController.h"
#include "battle/presentation/environment/QualityController.h"
#include "core/Identifys.h"
#include "core/events/Messenger.h"
#include "engine/text/Text.h"

namespace {

/// A button of battles, with the stored names of its place for each way of steering: one for both, or for one only.
struct BattleButton {
  const char* Name;
  const char* Gravity;
  const char* Pad;
  const char* Place;  // as designed

  // Falls back to the other way's name when the button has only one, so "Joystick" gives
  // "joystickVec" even while steering by tilting. `a ?: b` is a GNU extension: `a` unless it is
  // null, else `b`.
  const char* Key(bool gravity) const { return (gravity ? Gravity : Pad) ?: (gravity ? Pad : Gravity); }
  bool BelongsTo(bool gravity) const { return gravity ? Gravity : Pad; }
};

// Each row needs at least one stored name, or `Key` would return null, and a designed place that
// `ParsePlace` accepts, because `GetSingleKeyPosition` calls `value()` on it. The stored names are
// keys in players' settings: a renamed one no longer finds the place a player chose.
constexpr BattleButton kButtons[] = {
    {"DFM", "dfmVec_gra", "dfmVec_vir", "-349,64,1"},
    {"Bomb", "bombVec_gra", "bombVec_vir", "-349,-64,1"},
    {"Cannon", "cannonVec_gra", "cannonVec_vir", "-139,-134,1"},
    {"MissileGr", "missileGrVec_gra", "missileGrVec_vir", "-213,-300,1"},
    {"Missile", "missileVec_gra", "missileVec_vir", "-139,134,1"},
    {"YG", "yg_gra", "yg_vir", "-162,-324,1"},
    {"GravitySpeedUp", "gravitySpeedControlUpVec", nullptr, "139,134,1"},
    {"GravitySpeedDown", "gravitySpeedControlDownVec", nullptr, "139,-134,1"},
    {"Joystick", nullptr, "joystickVec", "282,-258,1"},
    {"JoystickSpeedUp", nullptr, "joystickSpeedControlUpVec", "-413,-248,1"},
    {"JoystickSpeedDown", nullptr, "joystickSpeedControlDownVec", "-413,-396,1"},
};

const BattleButton* FindButton(std::string_view name) {
  const auto* found = std::ranges::find(kButtons, name, &BattleButton::Name);
  return found == std::end(kButtons) ? nullptr : found;
}

/// Calls `f` with the stored name and the designed place of every button, once for each way of steering.
template <class F>
void EachPlace(const F& f) {
  for (const BattleButton& button : kButtons) {
    for (const char* key : {button.Gravity, button.Pad}) {
      if (key) f(key, button.Place);
    }
  }
}

}  // namespace

// A function makes the names, so the user id is asked for when a name is made and not when this
// object is built.
LocalSettings::LocalSettings() : _prefs([](const std::string& key) { return Identifys::UserId() + "_" + key; }) {
  MusicOn.Keep(StoredSettingsTR::GetBool("DeviceMusicOn", true));
  SoundOn.Keep(StoredSettingsTR::GetBool("DeviceSoundOn", true));
}

// ---------------------------------------------------------------- what follows from a change

void LocalSettings::ChangeMusic() {
  Messenger::Broadcast("SwitchMusic", MusicOn.Get());
  _prefs.SetBool("MusicOn", MusicOn);
  StoredSettingsTR::SetBool("DeviceMusicOn", MusicOn);
}
void LocalSettings::ChangeSound() {
  _prefs.SetBool("SoundOn", SoundOn);
  StoredSettingsTR::SetBool("DeviceSoundOn", SoundOn);
}
void LocalSettings::ChangePicture() {
  QualityController::SetQualityLevel(PictrueQuality);
  _prefs.SetInt("PictrueQuality", PictrueQuality);
}
void LocalSettings::ChangeFrameRate() {
  FPSQuality == 0 ? FPSController::SetFPS30() : FPSController::SetFPS60();
  _prefs.SetInt("FPSQuality", FPSQuality);
}
void LocalSettings::ChangeRegion() { _prefs.SetInt("ServerRegion", static_cast<int>(ServerRegion.Get())); }
void LocalSettings::ChangeInstructions() { _prefs.SetInt("Instruction", InstructionSetting); }

bool LocalSettings::HasServerRegion() const { return _prefs.HasKey("ServerRegion"); }

bool LocalSettings::AgreePolicy() const { return _prefs.GetBool("AgreePolicy", true); }
void LocalSettings::SetAgreePolicy(bool agrees) {
  _prefs.SetBool("AgreePolicy", agrees);
  // Saved at once, so the answer does not wait for some later `Save`.
  _prefs.Save();
}

std::vector<int> LocalSettings::GetInstructionList() const {
  // Commands 0 and 1 are in the list whatever the setting is, and bit i adds command i + 2. The
  // default 3 gives 0, 1, 2, 3; a setting of 5 gives 0, 1, 2, 4. Bits from 10 upwards are ignored.
  std::vector<int> commands{0, 1};
  for (int i = 0; i < 10; i++) {
    if (InstructionSetting & 1 << i) commands.push_back(i + 2);
  }
  return commands;
}

// ---------------------------------------------------------------- the buttons of battles

void LocalSettings::SetIsGravity(bool isGravity) { _isGravity = isGravity; }

void LocalSettings::SetKeyPosition(const std::string& name, const std::string& vct) {
  const BattleButton* button = FindButton(name);
  if (!button) return;
  const std::string key = button->Key(_isGravity);
  // The text is not checked here. A damaged one is noticed when it is read, and the designed place
  // then stands in for it.
  _places[key] = vct;
  _prefs.SetString(key, vct);
}

/// x, y and scale, or none when the text is damaged.
static std::optional<glm::vec3> ParsePlace(const std::string& text) {
  const auto parts = Split(text, ',');
  if (parts.size() != 3) return std::nullopt;
  const auto x = ParseNumber<float>(parts[0]), y = ParseNumber<float>(parts[1]), scale = ParseNumber<float>(parts[2]);
  // One test covers three numbers: an infinity or NaN in any of them makes the sum infinite or NaN
  // too.
  if (!x || !y || !scale || !std::isfinite(*x + *y + *scale) || *scale <= 0) return std::nullopt;
  return glm::vec3(*x, *y, *scale);
}

void LocalSettings::GetSingleKeyPosition(const std::string& name, glm::vec3& pos, float& scl, bool isReset) const {
  const BattleButton* button = FindButton(name);
  if (!button) return;
  const auto stored = _places.find(button->Key(_isGravity));
  // A reset passes over buttons of the other way of steering: while tilting, "Cannon" gets its
  // designed place, but "Joystick" keeps the stored one. Before the first `Reload` the map may
  // have no entry, which also leads to the designed place.
  const bool designed = stored == _places.end() || (isReset && button->BelongsTo(_isGravity));
  const auto place = designed ? std::nullopt : ParsePlace(stored->second);
  const glm::vec3 found = place ? *place : ParsePlace(button->Place).value();
  pos = {found.x, found.y, 0};
  scl = found.z;
}

// ---------------------------------------------------------------- accounts

void LocalSettings::Reload() {
  MusicOn.Keep(_prefs.GetBool("MusicOn", true));
  SoundOn.Keep(_prefs.GetBool("SoundOn", true));
  InstructionSetting.Keep(_prefs.GetInt("Instruction", 3));
  // Every stored name is assigned, so no place of the account before is left in the map.
  EachPlace([&](const char* key, const char* place) { _places[key] = _prefs.GetString(key, place); });

  // The account before may have set other ones: these take effect, changed or not.
  ServerRegion.Keep(static_cast<GameFramework::ServerRegion>(_prefs.GetInt("ServerRegion")));
  ChangeRegion();
  PictrueQuality.Keep(_prefs.GetInt("PictrueQuality"));
  ChangePicture();
  FPSQuality.Keep(_prefs.GetInt("FPSQuality"));
  ChangeFrameRate();
}

void LocalSettings::VersionUpgrade() {
  // `second` is false when the account was in the set already. The set is kept in memory only, so
  // it remembers accounts just as long as this object lives.
  if (!_upgraded.insert(Identifys::UserId()).second) return;
  EachPlace([&](const char* key, const char* place) { _prefs.SetString(key, place); });
  _prefs.Save();
}
