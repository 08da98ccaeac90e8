#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "battle/presentation/audio/MyBaseAudioSource.h"
#include "core/MonoSingleton.h"

/// Plays the sounds that have a place in the scene, and carries the listener. Each clip is loaded once, and has up to
/// six sources. When all of them play, the next sound takes the source of another one: in turn, so that it isn't always
/// the same sound that is cut off.
class AudioManager : public MonoSingleton<AudioManager> {
 public:
  static constexpr float MAX_DIS = 5000;
  static constexpr int SameFightingClipMaxCnt = 6;

  // These play a clip from a place, or from an object that the sound follows. They return the number of this play,
  // which counts until its source plays again; -1 without a clip's name.
  int PlayClip(const std::string& clipPath, glm::vec3 position, float volume);
  int PlayClip(const std::string& clipPath, const Ref<SceneObject>& target, float volume);
  // The same for scripts.
  int PlayClipInterruptible(const std::string& clipPath, glm::vec3 position, float volume);
  int PlayClipInterruptible(const std::string& clipPath, const Ref<SceneObject>& target, float volume);
  /// Right where the scene's main camera is.
  void PlayeGUIClip(const std::string& clipPath);
  void StopClip(int playID);
  /// The sources whose last play is among these.
  std::vector<Ref<MyBaseAudioSource>> GetAudioSourceList(const std::vector<int>& playIDList) const;

  // ---- the clips and their sources; none for an empty name
  Ref<AudioClip> GetAudioClip(const std::string& clipPath);
  /// The source for the next play.
  Ref<MyBaseAudioSource> GetInterruptibleAudioSource(const std::string& clipPath);
  /// A source that no other sound takes.
  Ref<MyBaseAudioSource> GetGUIAudioSource(const std::string& clipPath);

  /// Moves the listener to this object.
  void BindCamera(const Ref<SceneObject>& camTrans);

 protected:
  void Release() override;

 private:
  struct Pool {
    std::optional<Ref<AudioClip>> Clip;  // none is kept, too: a missing one is looked for once
    std::vector<Ref<MyBaseAudioSource>> Interruptible;
    size_t LastInterrupted = 0;
    Ref<MyBaseAudioSource> Gui;
  };

  Ref<MyBaseAudioSource> CreateSource(const std::string& clipPath, const std::string& name);

  std::unordered_map<std::string, Pool> _pools;  // by clip
};
