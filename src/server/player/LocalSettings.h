#pragma once
#include <glm/vec3.hpp>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "core/content/GameConfig.h"
#include "engine/type/Marked.h"
#include "server/player/StoredSettingsWithKeyWrapper.h"

/// What an account has set on this device. Each change is stored, and takes effect at once.
class LocalSettings : public Object {
  // What follows from a change of the fields below.
  void ChangeMusic();
  void ChangeSound();
  void ChangePicture();
  void ChangeFrameRate();
  void ChangeRegion();
  void ChangeInstructions();

 public:
  LocalSettings();

  // Before anybody has logged in, the device's last choice counts for these two.
  Marked<bool, &LocalSettings::ChangeMusic> MusicOn{this, true};
  Marked<bool, &LocalSettings::ChangeSound> SoundOn{this, true};
  Marked<int, &LocalSettings::ChangePicture> PictrueQuality{this, 0};  // 0: high, 1: medium, 2: low
  Marked<int, &LocalSettings::ChangeFrameRate> FPSQuality{this, 0};    // 0: 30 frames a second, else 60
  Marked<GameFramework::ServerRegion, &LocalSettings::ChangeRegion> ServerRegion{this};
  bool HasServerRegion() const;

  /// Whether the player agrees to the privacy policy. He is asked before the account logs in.
  bool AgreePolicy() const;
  void SetAgreePolicy(bool agrees);

  // ---- commands to others in battles
  /// One bit for each that the player has added to the first two.
  Marked<int, &LocalSettings::ChangeInstructions> InstructionSetting{this, 3};
  std::vector<int> GetInstructionList() const;

  // ---- where the buttons of battles are: "Cannon", "Missile", "Joystick" and so on
  /// For steering by tilting the device, or with a stick on the screen: each way has places of its own.
  void SetIsGravity(bool isGravity);
  /// "x,y,scale"
  void SetKeyPosition(const std::string& name, const std::string& vct);
  /// Gives a button's place and scale. With `isReset` that is the designed place, if the button belongs to the present
  /// way of steering. So it is when the stored place is damaged. An unknown button changes neither `pos` nor `scl`.
  void GetSingleKeyPosition(const std::string& name, glm::vec3& pos, float& scl, bool isReset) const;

  /// Another account logs in.
  void Reload();
  /// Stores the designed places, for players of a version that had others. They count from the next `Reload` on. An
  /// account that logs in again keeps what it has moved since.
  void VersionUpgrade();

 private:
  StoredSettingsWithKeyWrapper _prefs;
  bool _isGravity = true;
  std::map<std::string, std::string> _places;  // by their stored name
  std::set<std::string> _upgraded;             // accounts
};
