#pragma once
#include <map>
#include <vector>

#include "core/MonoSingleton.h"
#include "engine/render/Sprite.h"

class FlagHierarchyKeeper;
class Image;
class UnitManager;
class Warship;

/// The round map: what is around the player, seen from above, with his view pointing up. What is too far away sticks to
/// its edge.
class MiniMapManager : public MonoSingleton<MiniMapManager> {
 public:
  /// The cameras have moved by then.
  static constexpr int LateOrder = 100;

  Ref<Image> MyDummy;
  Ref<SceneObject> OtherPlacer, FlagPlacer;
  Color MateColor{0, 1, 1, 1}, OppentColor{1, 0, 0, 1};
  /// In units of the world.
  float DetectRadius = 4500;

  void RegisterFlag(const Ref<FlagHierarchyKeeper>& flag);
  void RegisterShip(const Ref<Warship>& warship);
  /// Where something lies on the map.
  glm::vec2 GetDummyPosition(glm::vec3 unitPosition, bool& onEdge) const;

  void LateUpdate() override;

 protected:
  void Construct() override;

 private:
  struct Flag {
    Ref<FlagHierarchyKeeper> Keeper;
    Ref<Image> Mark, Base;
  };
  Ref<Image> Create(const Ref<SceneObject>& parent, bool isMate) const;
  Ref<Image> MarkOf(const Ref<UnitManager>& unit);
  void Place(const Ref<Image>& mark, glm::vec3 position, float angle = 0) const;
  void UpdateFlagState(const Flag& flag) const;
  void UpdateShipState(const Ref<Image>& mark, const Ref<Warship>& warship) const;

  float mapRadius = 1;
  glm::vec3 _center{0};
  float _yaw = 0;                    // of the view, in degrees
  std::map<int, Ref<Image>> dummys;  // by the unit's hash code
  std::vector<Ref<Image>> avaliableDummys;
  std::vector<Flag> _flags;
  std::vector<std::pair<Ref<Image>, Ref<Warship>>> _shipKeepers;
};
