#pragma once
#include <string>

#include "engine/object/SceneObject.h"

/// Leads from the hangar into battles and back, or to the airport. Set `NextLevel`, then load "Level3" alone.
class Level3 : public Component {
 public:
  /// "Level4", "Level2" or "JCPD".
  static inline std::string NextLevel;

  Ref<SceneObject> LoadingPagePrefab;

  void Start() override;

 private:
  static Routine ShowPage(std::vector<std::string> next);
  Routine ToBattle();
  Routine ToHangar();
  Routine ToAirport();
};
