#pragma once
#include "engine/audio/Voice.h"
#include "engine/object/SceneObject.h"

/// Plays sounds. They follow real time, whatever the game's time does, and last as long without a sound device.
class AudioSource : public Component {
 public:
  /// None is silence.
  Ref<AudioClip> Clip;
  /// 0..1
  float Volume = 1;
  /// 0..3; 2 is twice as fast.
  float Pitch = 1;
  /// When it is switched off while the sound plays, the present cycle is the last one.
  bool Loop = false;
  bool Mute = false;
  /// How far from its object it is heard: at full volume up to `MinDistance`, not at all from `MaxDistance` on. Without
  /// a `MaxDistance` it is heard everywhere.
  float MinDistance = 0, MaxDistance = 0;
  /// Plays whenever it is enabled.
  bool AutoPlay = false;

  /// Goes on after a pause, else begins anew. To begin a paused clip anew, call `Stop` first.
  void Play();
  void Pause();
  void Stop();
  /// Plays a clip once, over what is playing.
  void PlayOnce(const Ref<AudioClip>& clip, float volume = 1);
  /// False while paused.
  bool IsPlaying() const { return !_paused && !_sounds.empty(); }
  /// How one of its sounds reaches the listener now.
  Voice::Tone Heard(float volume) const;

  void OnEnable() override;
  void OnDisable() override;
  /// Called once a frame.
  static void MoveAll();

 private:
  struct Sound {
    Ref<AudioClip> Clip;
    float Volume;
    bool IsOwn;  // the source's clip, which may loop
    double Position = 0;
    double Since;  // real time at this position
    Voice Output = {};
  };

  void Begin(const Ref<AudioClip>& clip, float volume, bool isOwn);
  void Move(double now);
  /// False when the sound has ended.
  bool Move(Sound& sound, double now) const;

  std::vector<Sound> _sounds;
  bool _paused = false;
};
