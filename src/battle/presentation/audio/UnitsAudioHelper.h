#pragma once
#include <string>
#include <vector>

#include "engine/audio/AudioSource.h"

class MyBaseAudioSource;

/// What is heard of a unit.
enum class SoundType { fire = 0, die = 1, expl = 2, bomb = 3, come = 4, build = 5 };

/// Plays the game's sounds. Code never names a file but an id, which the table "AudioConfig" of the content turns into
/// a clip and its volume. All that plays obeys the player's switch for sound.
class UnitsAudioHelper {
 public:
  /// From the installed content.
  static void LoadAudioConfigData();

  // ---- sounds
  /// Plays a sound of the interface, which is heard alike from everywhere. Gives the source that plays it.
  static Ref<AudioSource> PlayeUIClip(const std::string& id);
  /// These play a sound from a place, or from an object that it follows. They give a number to stop it with; -1 when
  /// nothing plays.
  static int PlayClip(const std::string& id, glm::vec3 position);
  static int PlayClip(const std::string& id, const Ref<SceneObject>& target);
  static int PlayClip(const std::string& unitCode, glm::vec3 position, SoundType soundType);
  static void StopClip(int playID);
  static std::vector<Ref<MyBaseAudioSource>> GetAudioSourceList(const std::vector<int>& playIDList);

  // ---- what an id stands for
  /// Empty when the table does not have it.
  static std::string GetAudioPath(const std::string& id);
  static std::string GetAudioPath(const std::string& id, SoundType soundType);
  static std::string GetAudioName(const std::string& id) { return GetAudioPath(id); }
  static std::string GetAudioName(const std::string& id, SoundType soundType) { return GetAudioPath(id, soundType); }
  static float GetAudioVolume(const std::string& id);
  static float GetAudioVolume(const std::string& id, SoundType soundType);
  static Ref<AudioClip> GetAudioClip(const std::string& id);
  /// The same one for all buttons: that of the first call.
  static Ref<AudioClip> GetButtonAudioClip(const std::string& id);
};
