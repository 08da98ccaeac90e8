/*
 * Places a flag in the scene from its record and colours its cloth by team. A moving flag hangs on
 * its carrier's plane, any other stands free at the recorded position. While it has a parent, each
 * frame writes the parent's position back into the record.
 */
#include "battle/units/flags/FlagHierarchyKeeper.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlag.h"
#include "battle/flow/BattleFlagBase.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlaneHierarchyKeeper.h"
#include "core/TransformHelper.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"

void FlagHierarchyKeeper::Validate() {
  const auto cloth = Tarn::TransformHelper::FindChild(&Owner(), "Cloth");
  Renderer = cloth ? cloth->Get<::Renderer>() : nullptr;
  FlagTop = Tarn::TransformHelper::FindChild(&Owner(), "FlagTop");
}

void FlagHierarchyKeeper::SetUp(const Ref<::BattleFlag>& battleFlag, const Ref<BattleFlagBase>& flagBase) {
  BattleFlag = battleFlag;
  FlagBase = flagBase;
  Renderer->Values.Set("_MainTex", BattleContext::IsPlayerTeamate(BattleFlag->camp) ? BlueTexture : RedTexture);
  if (BattleFlag->flagStatus == BattleFlagStatus::Moving) return HangOnCarrier();
  // Without a parent the local scale of 10 is also the size in the world; a carrier's scale would
  // multiply it.
  Owner().SetParent(nullptr);
  Owner().SetPosition(BattleFlag->position);
  Owner().SetRotation({1, 0, 0, 0});
  Owner().SetLocalScale(glm::vec3(10));
}

void FlagHierarchyKeeper::HangOnCarrier() {
  const auto carrier = BattleContext::GetUnit(BattleFlag->hashCode);
  const auto plane = carrier ? carrier->Keeper.As<Tarn::PlaneHierarchyKeeper>() : nullptr;
  const auto place = plane ? plane->Flag() : nullptr;
  // With no plane to hang on, the flag keeps its former parent and place.
  if (!place) return;
  Owner().SetParent(place);
  Owner().SetLocalPosition({0, 0, 0});
  Owner().SetLocalEuler({0, -90, 0});
  // A parent at scale 2 gives 0.5, and the two cancel out.
  Owner().SetLocalScale(glm::vec3(1 / place->Parent()->LocalScale().x));  // as large on every model
}

void FlagHierarchyKeeper::Update() {
  if (BattleFlag && Owner().Parent()) BattleFlag->position = Owner().Parent()->Position();
}
