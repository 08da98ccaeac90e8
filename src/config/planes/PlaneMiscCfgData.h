#pragma once
#include <glm/vec3.hpp>
#include <map>
#include <optional>
#include <string>

#include "config/ICfgData.h"

/// How planes look, and where they stand when they are shown. The entry 0 of a place, turn or size counts for all
/// planes without one of their own.
class PlaneMiscCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  // ---- assets; "A10" where the file has none
  std::string GetPlaneShadowTexture(int planeId) const;
  std::string GetPlanePrefabName(int planeId) const;
  std::string GetPlaneTextureName(int coatId) const;
  std::string GetPlaneMaterialName(int coatId) const;
  /// Some planes have missiles that look different.
  std::string GetMissilePrefabNameWithPlanePrefabName(const std::string& planePrefabName,
                                                      const std::string& missileName) const;
  std::string GetMissilePrefabPathWithPlaneName(int planeId, const std::string& missileName) const;
  std::optional<std::string> GetWeaponId2Name(int weaponId) const;

  // ---- alone in the hangar
  glm::vec3 GetPlaneDisplayPosition(int planeId) const;
  glm::vec3 GetPlaneDisplayRotation(int planeId) const;  // also at the airport
  /// The plane's own place is added to that of entry 0.
  glm::vec3 GetPlaneShadowDisplayPosition(int planeId) const;
  glm::vec3 GetPlaneShadowDisplayScale(int planeId) const;
  glm::vec3 GetPlaneEngineFlamePosition(int planeId) const;
  glm::vec3 GetPlaneEngineFlameScale(int planeId) const;
  float GetHangarPlaneScale(int planeId) const;
  float GetAirportPlaneScale(int planeId) const;
  glm::vec3 GetPlaneShadowPosition_Hangar(int planeId) const;
  float GetPlaneShadowScale_Hangar(int planeId) const;

  // ---- among others at the airport
  glm::vec3 GetPlaneShadowPosition_Airport(int planeId) const;
  float GetPlaneShadowScale_Airport(int planeId) const;
  glm::vec3 GetPlaneDisplayPosition_Airport(int planeId) const;

 private:
  using Names = std::map<int, std::string>;
  using Numbers = std::map<int, float>;
  using Vectors = std::map<int, glm::vec3>;

  Names _planePrefab, _planeMaterial, _planeTexture, _planeShadow, _weaponName;
  std::map<std::string, std::map<std::string, std::string>> _missilePrefab;  // by plane, then by missile
  Numbers _planeShadowDisplayScale, _airportPlaneScale, _hangarPlaneScale;
  Vectors _planeDisplayPosition, _planeDisplayRotation, _planeShadowDisplayPosition;
  Vectors _planeEngineFlamePosition, _planeEngineFlameScale;
  Vectors _planeShadowPositionHangar, _planeShadowPositionAirport, _planeDisplayPositionAirport;
  Numbers _planeShadowScaleHangar, _planeShadowScaleAirport;
};
