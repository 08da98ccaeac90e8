#pragma once
#include <map>
#include <vector>

#include "battle/units/MirrorActionBase.h"

class ColorSmoke;
class DecoyOne;
namespace Tarn {
class DecoyProperty;
class PlaneProperty;
}  // namespace Tarn

/// What all planes do: they drop flares and trail coloured smoke.
class PlaneActionBase : public MirrorActionBase {
 public:
  PlaneActionBase();

  int PlaneId = 0;
  Ref<Tarn::PlaneProperty> PlaneProperty;
  int LastDecoyFireId = 0;
  Ref<Tarn::DecoyProperty> DecoyProperty;

  static constexpr double Loaded = -1000;
  // When a missile last left each wing. The player's plane counts game time, all others count real time.
  double LeftMissileFireTime = Loaded, RightMissileFireTime = Loaded;
  double LeftMissileGrFireTime = Loaded, RightMissileGrFireTime = Loaded;

  /// The flares that were dropped last, also when they have burnt out since.
  std::vector<Ref<DecoyOne>> ActiveDecoyList;

  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void DestroyUnit() override;
  /// How fast it flies ahead, in units a second.
  virtual float GetSpeed() = 0;

  // ---- flares
  void DecoyFire_Base();
  void TestFireDecoy();
  /// Drops the next flare of a burst.
  void DropFlare();
  float DecoyEffect() const;
  /// Whether flares still cover the plane.
  bool IsDecoyActive() const;
  /// The distance from the plane to its nearest flare; the largest float without any.
  float GetNearestDecoyDistance() const;

  // ---- coloured smoke. Results: 1 started, 2 paused, 3 resumed.
  void ReleaseColorSmoke_Base(int colorId, int releaseResult, float effectSustain);
  Ref<ColorSmoke> GetActiveColorSmoke(int colorId) const;
  float GetColorSmokeRemain(int colorId) const;
  /// Forgets a smoke that has ended.
  void ClearColorSmoke(int id);
  /// The first smoke that can be seen.
  Ref<ColorSmoke> FindActiveColorSmoke() const;

 protected:
  /// Follows the plane; none when the pool is missing.
  Ref<ColorSmoke> StartColorSmoke(int colorId, float effectSustain);

  /// Tells the other clients, which repeat it.
  void TellOfDecoy();

 private:
  DictionaryRef DecoyFireParameters;
  int _flaresLeft = 0;    // of all bursts that have begun
  float _flareSpeed = 0;  // that of the plane when the last one began

  std::map<int, Ref<ColorSmoke>> colorSmokeDic;
  double decoyToTime = 0;
};
