#pragma once
#include "engine/object/SceneObject.h"

class Renderer;

/// The cloud around a plane that breaks the sound barrier. It lasts a second.
class SonicBoom : public Component {
 public:
  Ref<Renderer> renderer;  // of the shell, below it
  bool IsDisplaying = false;

  void MakeEffect();
  void StopEffect();
  /// A second one beside the main one neither shakes the camera nor is heard.
  void SetSubsidiary(bool isSubsidiary);

  void Validate() override;
  void Start() override;
  void OnEnable() override;
  void Update() override;

 private:
  void SetAlpha(float alpha);

  double effectStartTime = 0;
  Color color;
  bool isSubsidiary = false;
};
