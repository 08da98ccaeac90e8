#pragma once
#include "engine/tween/ClipPlayer.h"
#include "ui/pages/PageHepler.h"
#include "ui/widgets/effects/UIUnitTweener.h"

namespace TarnGUI {

class PopPage_UpgradeEquipment;

/// The animations of the page that improves equipment, for steps that the server has confirmed. During the long ones
/// the page can't be touched.
class UpgradeEquipmentAniMgr : public Component {
 public:
  // ---- parts of the page
  Ref<UIUnitTweener> LevelLable, SuccessTips, CreateDetails, EquipAttr;
  Ref<UIUnitTweener> CurItem, ArrowItem, AdvItem;  // the present star, and the next one
  Ref<UIUnitTweener> StarItem, EquipIcon, EquipDetails;
  Ref<ClipPlayer> upgradeAni;

  void InitCreateEquipAni(const Ref<PopPage_UpgradeEquipment>& context);
  /// Puts everything where it belongs, whatever the last animation has left behind.
  void Settle();

  void PlayCreateAni();
  /// The flags tell of the level that has just been reached: the last one of its star, and of all stars.
  void PlayUpgradeAni(bool nextIsMaxLevel, bool nextIsTopLevel);
  void PlayAdvanceAni(int nextStar);
  /// Whether the animation of a new equipment runs, or any other one. Only to be read.
  bool RunningCreateAni = false, RunningUpgradeAni = false;

  void PlayArrowAni();
  void StopArrowAni();

  // ---- steps of the animations
  void OnCreateFinish();
  void OnShowUpgradeAttr();
  void OnUpgradeFinish();
  void RefreshEquipmentAttr();
  bool IsMax() const;

 private:
  void Lock(bool isLocked);
  void ShowTip(bool isShown) const;

  Ref<PopPage_UpgradeEquipment> moduleView;
  Sequence upgradeTween;
  std::optional<TouchCover> _cover;
};

}  // namespace TarnGUI
