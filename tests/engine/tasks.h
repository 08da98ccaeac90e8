#pragma once
#include "engine/object/SceneObject.h"

namespace Tarn {
/// Notes what runs.
class TestLevel : public Component {
 public:
  static std::vector<std::string> Notes;
  Action<> OnUpdate;

  void Update() override;
  Routine Boot(std::string name);
  void NextWave();

 private:
  void DetectRadar();
  void Fail();
};
}  // namespace Tarn
