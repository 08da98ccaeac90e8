#pragma once
#include "engine/object/SceneObject.h"

class BattleFlag;
class BattleFlagBase;
class Renderer;
class Texture;

/// Shows a flag that is fought for: at its base, where it was lost, or on the plane that carries it.
class FlagHierarchyKeeper : public Component {
 public:
  Ref<::Renderer> Renderer;  // of the cloth
  Ref<Texture> RedTexture, BlueTexture;
  Ref<SceneObject> FlagTop;
  Ref<::BattleFlag> BattleFlag;
  Ref<BattleFlagBase> FlagBase;

  void SetUp(const Ref<::BattleFlag>& battleFlag, const Ref<BattleFlagBase>& flagBase);
  void Validate() override;
  void Update() override;

 private:
  void HangOnCarrier();
};
