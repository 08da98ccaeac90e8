#pragma once
#include "config/places/TerrainName.h"
#include "core/MonoSingleton.h"

namespace Tarn {

/// Runs what has to go on in every scene, as long as the program.
class GameEnv : public MonoSingleton<GameEnv> {
 public:
  // Lets developers choose where battles take place.
  bool debug = false;
  TerrainName debugTerrain = TerrainName::HD;
  /// The landscape that a battle really gets.
  TerrainName GetDebugTerrain(TerrainName originTerrain) const;

  /// Whether the player has turned to another program.
  bool IsLeft = false;

  /// Once in `REPEAT_INTERVAL` seconds of game time. It does nothing: scripts put something in its place.
  void RepeatingCall();
  static float REPEAT_INTERVAL;

  void Start() override;
  void Update() override;
  void OnPause(bool paused) override;

 protected:
  void Release() override;

 private:
  double nextRepeatTime = 0;
};

}  // namespace Tarn
