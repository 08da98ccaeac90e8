#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class CloudController_Debug;

/// All clouds of a landscape's sky. It stands on their root.
class CloudManager : public Component {
 public:
  // Squared distances: beyond the first a cloud can't be seen, from the second on it is whole, and within the last it
  // clears again, since the viewer flies into it.
  static constexpr int ShowDis = 18000 * 18000;
  static constexpr int StandDis = 12000 * 12000;
  static constexpr int UnShowDis = 500 * 500;

  Color CloudColor{1, 1, 1, 1};
  float uniMaxAlpha = 1;

  /// The next number: clouds take turns by it.
  static int CloundId();
  void AddCloud(const Ref<CloudController_Debug>& cloud);
  void RemoveCloud(const Ref<CloudController_Debug>& cloud);

  void Start() override;
  void Update() override;

 private:
  std::vector<Ref<CloudController_Debug>> clouds;
  static int cloundId;
};
