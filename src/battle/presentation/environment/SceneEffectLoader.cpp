#include "battle/presentation/environment/SceneEffectLoader.h"

#include "core/content/Loader.h"
#include "engine/object/Scene.h"

void SceneEffectLoader::Start() {
  const auto clouds = Loader::PrefabLoader("scene/cloud", "CloudSystem_" + Scenes::Active()->Name);
  if (clouds) Instantiate(clouds);
}
