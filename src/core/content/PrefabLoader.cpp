#include "core/content/PrefabLoader.h"

#include "core/content/Loader.h"
#include "engine/ui/layout/Box.h"

void PrefabLoader::Awake() {
  if (LoadOnAwake) LoadPrefab();
}

void PrefabLoader::LoadPrefab() {
  if (Go) return;
  if (Prefab) {
    Go = Instantiate(Prefab, &Owner());
  } else if (!PrefabPath.empty()) {
    Go = Instantiate(Loader::UIPrefabLoader(PrefabPath), &Owner());
    if (Go) Go->Name = PrefabPath;
  }
  if (!Go) return;
  Go->SetSiblingIndex(SiblingIndex);
  if (ResetPos) Go->SetLocalPosition(Position);
  Go->SetLocalRotation(Rotation);
  Go->SetLocalScale(Scale);
  if (SizeDelta != glm::vec2(0)) Box::Need(*Go).SizeDelta = SizeDelta;
}
