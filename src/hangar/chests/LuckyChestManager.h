#pragma once
#include <map>

#include "core/MonoSingleton.h"
#include "engine/object/KeyCurve.h"

class Camera;
class LuckyCameraTween;
class LuckyChestTween;
class ViewControl;

/// A movement from one value to another. With a curve that comes back, it ends where it began.
struct ChestMove {
  float Duration = 0.2f;
  glm::vec3 From{0}, To{0};
  KeyCurve Ease{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
};

/// The lucky chests beside the hangar: one of three kinds falls before its own camera, and opens when the player draws.
/// Of each pair of chests only the second one has a model: 2, 4 and 6.
class LuckyChestManager : public MonoSingleton<LuckyChestManager> {
 public:
  Ref<Camera> luckyCam;
  Ref<LuckyCameraTween> CamTween;
  Ref<ViewControl> vc;

  // ---- how chests move
  ChestMove fall{.Duration = 0.5f, .From = {0, 60, 0}};
  ChestMove vibrate{.To = {0, 0, 6}};
  ChestMove flap{.Duration = 0.25f, .To = {0, 0, 1}};
  ChestMove flapUp{.Duration = 0.25f, .From = {0, 0.5f, 0}};
  ChestMove open{.To = {-20, 0, 0}};
  ChestMove light{.From = glm::vec3(0.2f), .To = glm::vec3(1)};

  /// The player is on the page of the chests.
  bool IsInLucky = false;
  /// The next chest stands there at once, without a fall: for pages that lead back here.
  bool DontPlayFall = false;
  int currentChestId = 0;  // 0 until the first one is shown

  void EnterLuckyChestPage();
  void ExitLuckyChestPage();
  /// `focusing` also puts the camera back into its place.
  void FocusLuckyChest(int chestId, bool focusing);
  void PlayOpenChestAnim();
  void ShakeCamera();
  /// Brings the page's own things back after the rewards.
  static void ShowLuckyChestPage();

  Ref<SceneObject> CurrentChest() const;
  Ref<LuckyChestTween> CurrentChestTween() const;
  bool IsFalling() const;
  bool IsOpening() const;
  static std::string GetLuckyChestPrefabName(int chestId);

 protected:
  void Construct() override;

 private:
  Routine PreLoadChest();
  void Load(int key);
  void Hide(const Ref<SceneObject>& chest);

  Ref<SceneObject> luckyChestPivotTrans;
  std::map<int, Ref<SceneObject>> luckyChestPool;
};
