#pragma once
#include <string>

#include "battle/presentation/panels/InGameTopData.h"
#include "core/MonoSingleton.h"

namespace TarnGUI {
class HUDPage;
}
class BulletHoleControl;
class MissileDamageEffect;

/// What battles tell their page. Where the page, or the part of it that would show something, is missing, nothing
/// happens.
class BattleUIAgent : public MonoSingleton<BattleUIAgent> {
 public:
  static void BringInHUD();
  static void BringOutHUD();
  static void HideHUDWithoutMovement();
  /// None outside of battles.
  static Ref<TarnGUI::HUDPage> Hud();

  void GameOver();
  void UpdateTime(float time);
  /// Whether the player has dropped out of his room.
  void UpdatePingColor(bool active);
  /// The bar shows that the energy is used up.
  void EnableEnergyAnim(bool active);

  /// The panel with the mode's numbers, at the top of the page. None before the landscape is there, and where the mode
  /// has another one.
  template <class Panel>
  static Ref<Panel> TopPanel() {
    return TopPanel().As<Panel>();
  }

  // ---- warnings; in seconds
  void WarningTime(float time, float sustain = 3);
  void WarningTime(const std::string& val, float sustain);
  void HideWaringTime();
  void CountdownTime(int time);
  void HideCountdownTime();
  /// Counts the battle's last half minute: call it whenever its clock has gone on.
  void WarnOfEnd(float lastTime, float time);

  // ---- the player was hit
  void ShowCannonDamage();
  void ShowMissileDamage();

 protected:
  void Construct() override;
  void Release() override;

 private:
  static Ref<InGameTopData> TopPanel();

  Ref<BulletHoleControl> _bulletHoles;
  Ref<MissileDamageEffect> _missileDamage;
};
