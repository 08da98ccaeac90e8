#pragma once
#include "engine/object/SceneObject.h"

namespace Tarn {

/// Notes the events that it hears.
class TestListener : public Component {
 public:
  std::vector<std::string> Heard;

  void OnMoney(int money);
  void OnName(const std::string& name);
};

}  // namespace Tarn
