#pragma once
#include <string>
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/render/Material.h"

class CannonBatteryControl;
class MissileBatteryControl;
class ShipTargetRect;
class UnitManager;

/// An enemy warship. Its hull bears everything; its batteries are units, and it sinks when the last one is lost. From
/// afar the ship has a mark, near by each battery has one.
class Warship : public Component {
 public:
  static constexpr const char* MSG_WarshipDestroy = "WarshipDestroy";
  enum class DisplayRadar { None = 0, ShipRadar = 1, UnitRadar = 2, AllHide = 3 };

  std::string NickName;
  bool IsAlive = false;
  Ref<SceneObject> waterWave;  // around the bow
  Ref<Material> DestroyMat;    // of the wreck

  /// Builds as many batteries as its class has, each of the given grade; the template may have places for more.
  void Init(const std::string& warshipCode, int cannonLev, int missileLev);

  void Validate() override;
  void Awake() override;
  void Update() override;

  // ---- called later, by name
  void DetectRadar();
  void DelaySinking();

 private:
  void BuildBattery(SceneObject& part, const DictionaryRef& parameters);
  void BuildCannons(int amount, int grade);
  void BuildMissiles(int amount, int grade);
  void SwitchDisplayRadar(DisplayRadar radarType);
  void OnUnitDestroy(const Ref<UnitManager>& unit);
  void ChangeToDestroyMaterial();

  std::vector<Ref<CannonBatteryControl>> cannonAiArr;
  std::vector<Ref<MissileBatteryControl>> missileAiArr;
  std::vector<Ref<UnitManager>> childrenUnitList;  // batteries that are left
  Ref<ShipTargetRect> shipTargetRect;
  bool sinking = false;
  double disappearTime = 0;  // real time
};
