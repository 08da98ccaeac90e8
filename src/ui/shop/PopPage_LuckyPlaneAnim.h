#pragma once
#include <vector>

#include "engine/object/KeyCurve.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/text/Text.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "ui/pages/AbstractPage.h"

class ParticleSystem;
enum class PlaneCategory;

namespace TarnGUI {

/// Shows the planes that a lucky chest has given, one after the other. Then comes the page with all rewards.
class PopPage_LuckyPlaneAnim : public NewsPage {
 public:
  Property<std::string> Icon, PlaneTip, CatIcon, PlaneName;
  Property<bool> Active;
  /// What the player gets for a plane that he already has.
  Property<std::string> ConvertIcon, ConvertNum;

  // ---- what appears, in this order
  Ref<CanvasGroup> planeTrans;
  float duration_plane = 0.2f;
  KeyCurve ease_plane{{{0, 0, 1, 1}, {1, 1, 1, 1}}};
  Ref<CanvasGroup> convertTrans;
  float duration_convert = 0.2f;
  KeyCurve ease_convert = ease_plane;
  Ref<Text> continuetrans;
  float duration_continue = 0.2f;
  KeyCurve ease_continue = ease_plane;
  /// The particles for each class: B, A, S and X.
  std::vector<Ref<ParticleSystem>> particls;

  void OnCreate() override;
  void OnBringIn() override;
  void OnFinishDismiss() override;
  void OnTapClose() override;
  void PlayScaleAnim();
  void StopAnim();

 private:
  /// Begins once the chest is open.
  Routine PlayAnim();
  void Play();
  void ShowAllRewards();
  void ShowPlane(const ChestRewardResponseItem& reward);
  void ShowConverted(const ChestRewardResponseItem& reward, PlaneCategory category);
  void PlayParticle(PlaneCategory category);
  void Enter(bool isConverted);

  std::vector<ChestRewardResponseItem> gotPlanes;
  std::string detail;
  int animNum = 0;  // planes that are still to be shown
  bool isTweening = false;
  Ref<ParticleSystem> currentParticle;
  PlaneCategory currentCat{};
};

}  // namespace TarnGUI
