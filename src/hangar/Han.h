#pragma once
#include <map>

#include "core/MonoSingleton.h"

class NewPlaneParticleController;
class PlanePendantMgr;
class PlayerPlanePrefabHierarchyKeeper;
class ShadowManagerV5;
class SwipeGesture;
enum class PlaneCategory;

/// Shows one plane at a time on the hangar's stand: in its coat, and with what the player has armed.
class Han : public MonoSingleton<Han> {
 public:
  int CurrentPlaneId = 0;  // 0 until the first one is shown
  /// Of the plane that is shown.
  PlaneCategory currentCategory{};
  /// The planes of each class, as pages list them: those that the player has, or could have.
  std::map<PlaneCategory, std::vector<int>> CategoryAndPlaneNames;

  Ref<SceneObject> Stand;
  Ref<ShadowManagerV5> Shadow;
  Ref<::PlanePendantMgr> PlanePendantMgr;
  Ref<NewPlaneParticleController> NewPlaneParticleCtrl;
  /// Below it are the places of other planes, in the dark behind the stand. Each has its plane's id for a name, and its
  /// shadow.
  Ref<SceneObject> Parked;
  Color ParkedTint{1, 1, 1, 1};

  /// The plane that the hangar shows; outside of it, the one that the player has chosen.
  static int ShownPlane();
  /// Shows a plane at once. Pages hear of another one by the event "ChangePlane". Coat 0 is the one that the plane
  /// wears. A plane that the player owns is his choice from now on.
  void FocusPlane(int planeId, int coatId);

  // ---- which planes swipes lead through
  /// All that `CategoryAndPlaneNames` has.
  void UpdateShowPlane();
  void UpdateShowPlane(const std::vector<int>& planeIds);
  /// Where a plane stands among those of its class; -1 when it is not there.
  void CalcDisplayPlaneIndex(int planeId, int& count, int& index) const;
  void OnSwip(const Ref<SwipeGesture>& gesture);

  // ---- the player has got a plane: its arrival is shown
  static void NotifyNewPlaneParticleReady(int planeId, bool isDuplicate);
  void NewPlaneParticleBeReady(bool ready);
  void PlayNewPlaneParticle();

  // ---- for buttons of templates
  static bool AutoRotate;
  static void SwitchAutoRotate();
  static void PlaySwitchClip();

  void OnEnable() override;
  /// Shows the plane that the player has chosen, unless another one is shown already.
  void Start() override;

 private:
  struct Model {
    Ref<PlayerPlanePrefabHierarchyKeeper> Keeper;
    bool Burns = false;
  };

  void ShowParked();
  Model& Load(int planeId);
  void Dress(const Ref<PlayerPlanePrefabHierarchyKeeper>& plane, int coatId);
  static Ref<PlayerPlanePrefabHierarchyKeeper> CreatePlane(int planeId, const Ref<SceneObject>& place);
  /// The engines of planes that the player does not own stay dark.
  void RefreshPlaneEngine(int planeId);
  void OnUserProfileUpdated();
  void TellPlane();
  void ShowAvailable();
  void ChangeCategory(PlaneCategory category);
  void ClickDotToChangePlane(int index);

  std::map<int, Model> _planes;  // each is made once, then hidden and shown
  Ref<SceneObject> planePivotTrans;
  std::vector<int> showPlaneNames;  // the order of swipes
  int _toldPlane = 0;               // of which pages have been told last
  bool _tells = false;
};
