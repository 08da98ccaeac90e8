#pragma once
#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

namespace TarnGUI {

/// The active cannon and missile, and how many are left.
class Main_Weapon : public UIMonoContext {
 public:
  UIBinding::Property<std::string> MissileIcon, MissileNum;
  UIBinding::Property<std::string> CannonIcon, CannonNum;
  void SetMissileLeftAmt(int amount);
  void SetCannonLeftAmt(int amount);

  /// Also replaces weapons that are used up by the free ones of their kind.
  void RefreshWeaponInfo();
  void OnTapCannon();
  void OnTapMissile();
};

}  // namespace TarnGUI
