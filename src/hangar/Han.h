#pragma once
#include <map>

#include "core/MonoSingleton.h"

class Renderer;

/// Shows one plane at a time on the hangar's stand.
class Han : public MonoSingleton<Han> {
 public:
  int CurrentPlaneId = 0;  // 0 until the first one is shown
  Ref<SceneObject> Stand;
  Ref<Renderer> Shadow;
  /// Below it are the places of other planes, in the dark behind the stand. Each has its plane's id for a name, and a
  /// renderer for the shadow.
  Ref<SceneObject> Parked;
  Color ParkedTint{1, 1, 1, 1};

  /// At once; pages hear of another plane by the event "ChangePlane". Coat 0 is the one that the plane wears. One that
  /// the player owns is his choice from now on.
  void FocusPlane(int planeId, int coatId);

  /// Those that the player may swipe through.
  void UpdateShowPlane(const std::vector<int>& planeIds);

  /// The player has got a plane: its arrival is shown.
  static void NotifyNewPlaneParticleReady(int planeId, bool isDuplicate);
  void NewPlaneParticleBeReady(bool ready);
  void PlayNewPlaneParticle();

  /// Shows the plane that the player has chosen, unless somebody was faster.
  void Start() override;

 protected:
  void Construct() override;
  void Release() override;

 private:
  Ref<SceneObject> CreatePlane(int planeId, const Ref<SceneObject>& place);
  static void ShowShadow(const Ref<Renderer>& shadow, int planeId);

  std::map<int, Ref<SceneObject>> _planes;  // each is made once, then hidden and shown
};
