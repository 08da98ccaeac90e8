#pragma once
#include <vector>

#include "engine/type/Object.h"

enum class GameMode;
class CoatAttrCfgData;
class CoatAttrWrapper;
class EquipmentAttrCfgData;
class EquipmentAttrWrapper;
class EquipmentProfile;
class PlaneCommonAttrCfgData;
class PlaneParameterCfgData;
class TechAttrCfgData;
class TechnologyParaWrapper;
class TechnologyProfile;
class WeaponAttrCfgData;

/// How strong planes are: for players to compare, and to find them opponents.
class MatchFactorCalc {
 public:
  /// What pages show for a plane of the player. Coat 0 is the one that it wears.
  static float GetDisplayCombatPower(int planeId, int coatId);

  /// The strength of the planes that the player takes into a battle, each with its coat. `medal` are his points.
  static float GetMatchFactor(const std::vector<int>& planeIds, const std::vector<int>& coatIds, int medal,
                              GameMode gameMode);
  static float GetMatchFactor(const std::vector<int>& planeIds, const std::vector<int>& coatIds, int medal,
                              GameMode gameMode, const Ref<EquipmentProfile>& equipmentProfile,
                              const Ref<TechnologyProfile>& technologyProfile,
                              const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
                              const Ref<PlaneParameterCfgData>& planeParameterCfgData,
                              const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
                              const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData,
                              const Ref<CoatAttrCfgData>& coatAttrCfgData, const Ref<TechAttrCfgData>& techAttrCfgData);

  /// The strength of one plane with the free weapons. A duel needs other strengths than a battle of teams.
  static float CombatPower(int planeId, const Ref<TechnologyParaWrapper>& tpWrapper,
                           const Ref<EquipmentAttrWrapper>& eaWrapper, const Ref<CoatAttrWrapper>& coatAttrWrapper,
                           GameMode gameMode, const Ref<WeaponAttrCfgData>& weaponAttrCfgData,
                           const Ref<PlaneParameterCfgData>& planeParameterCfgData,
                           const Ref<PlaneCommonAttrCfgData>& planeCommonAttrCfgData,
                           const Ref<EquipmentAttrCfgData>& equipmentAttrCfgData);
};
