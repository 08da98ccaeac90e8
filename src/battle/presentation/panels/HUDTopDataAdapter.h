#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

enum class GameMode;
namespace TarnGUI {
class InGameTopData;
}

/// Holds the panel at the top of the battle's page: each mode has its own.
class HUDTopDataAdapter : public Component {
 public:
  /// None before the landscape is there, and in modes without a panel.
  Ref<TarnGUI::InGameTopData> topData;
  glm::vec3 anchorPos{0, -50, 0};

  void Init(GameMode gameMode);
  void Update() override;

 private:
  void CreateTopDataArea();

  std::string _waiting;  // the panel's template, until it can be made
  GameMode _mode{};
};
