#pragma once
#include "engine/object/SceneObject.h"
#include "engine/tween/Clip.h"

/// Plays clips on its object. A clip that ends leaves its last pose.
class ClipPlayer : public Component {
 public:
  std::vector<Ref<Clip>> Clips;
  /// Also played when no name is given.
  Ref<Clip> Default;
  /// Plays the default clip whenever it is enabled.
  bool AutoPlay = true;
  /// Goes on while the game is paused, and takes no notice of its speed.
  bool RealTime = false;

  /// By the clip's name, its folders may be left out. False when there is no such clip.
  bool Play(std::string_view name = {});
  /// The object keeps the pose of this moment.
  void Stop();
  bool IsPlaying() const { return _playing; }
  /// In seconds, of the clip that was played last, or else the default one.
  float Length() const;
  /// How far it is, 0..1. Set it to go there.
  float Progress = 0;
  /// Shows this moment at once, also while nothing plays.
  void Sample();

  void OnEnable() override;
  void OnDisable() override;
  /// Called once a frame.
  static void MoveAll();

 private:
  /// A property that tracks write. Parts of it that no track writes keep what they were when the clip began.
  struct Target {
    Ref<Object> Owner;
    std::string Property;
    List Parts;  // none when one number is all of it
    std::vector<std::pair<size_t, const KeyCurve*>> Curves;
  };

  void Bind(const Ref<Clip>& clip);
  /// False when there is no such property.
  bool Bind(const Clip::Track& track);
  void Move();
  /// Calls the methods that the clip's notices name between two moments.
  void Tell(float after, float until);

  Ref<Clip> _clip;
  std::vector<Target> _targets;
  bool _playing = false;
  bool _fresh = false;  // the first frame shows the beginning
};
