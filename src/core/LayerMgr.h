#pragma once
#include "engine/object/Layers.h"

namespace Tarn {

/// The layers that the game's code tests for, as numbers and as masks for rays.
class LayerMgr {
 public:
  static constexpr int Layer_Water = FindLayer("Water");
  static constexpr int Layer_UI = FindLayer("UI");
  static constexpr int Layer_Weapon = FindLayer("Weapon");
  static constexpr int Layer_FightUnit = FindLayer("FightUnit");
  static constexpr int Layer_Terrain = FindLayer("Terrain");
  static constexpr int Layer_FlameTracer = FindLayer("FlameTracer");
  static constexpr int Layer_Hangar = FindLayer("Hangar");
  static constexpr int Layer_Flag = FindLayer("Flag");
  static constexpr int Layer_VirtualTrigger = FindLayer("VirtualTrigger");

  static constexpr int LayerMask_Terrain = LayerBit("Terrain");
  static constexpr int LayerMask_Water = LayerBit("Water");
  static constexpr int LayerMask_UI = LayerBit("UI");
  static constexpr int LayerMask_Hangar = LayerBit("Hangar");
  static constexpr int LayerMask_FightUnit = LayerBit("FightUnit");
  static constexpr int LayerMask_LuckyChest = LayerMask_Hangar | LayerBit("LuckyChest") | LayerBit("ReflectTerrain");

  /// The tag of what bullets and missiles can destroy on the ground.
  static constexpr const char* Tag_Building = "Building";
};

}  // namespace Tarn
