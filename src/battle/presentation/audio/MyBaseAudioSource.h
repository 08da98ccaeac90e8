#pragma once
#include "engine/audio/AudioSource.h"

/// Plays one clip again and again, each time from another place. See `AudioManager`.
class MyBaseAudioSource : public Component {
 public:
  void Init(const Ref<AudioClip>& clip);

  // Both play the clip from the beginning, and give the number of this play. What was playing is cut off.
  int PlayClip(float volume, glm::vec3 position);
  int PlayClip(float volume, const Ref<SceneObject>& target);
  void Stop();
  bool IsActive() const;
  /// Of the last play, at least 1.
  int PlayID() const { return playID; }
  void RefreshPlayID();
  /// Without its folders.
  static std::string GetClipName(const std::string& clipPath);

  Ref<AudioSource> audioSource;
  /// What the sound follows.
  Ref<SceneObject> target;

  void LateUpdate() override;

 private:
  int Play(float volume);

  int playID = 0;
  glm::vec3 _place{0};  // where it is heard
};
