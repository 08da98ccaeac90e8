#include "engine/asset/Resources.h"

#include "engine/asset/Folders.h"
#include "engine/asset/SceneAsset.h"
#include "engine/text/Letters.h"

/// Opened with the first use.
static Ref<BundleLoad>& Opened() {
  static auto* load = new Ref<BundleLoad>;  // never destroyed: others may use them until the very end
  return *load;
}

void Resources::Open(const std::string& path) { Opened() = LoadBundle(path); }

Ref<Bundle> Resources::Built() {
  if (!Opened()) Open(Folders::Shipped + "/resources");
  return Opened()->Bundle;
}

Ref<Object> Resources::Load(std::string_view path, const Type& type) {
  const auto bundle = Built();
  return bundle ? bundle->Load(path, type) : nullptr;
}

Scenes::Builder Resources::FindScene(std::string_view name) {
  auto scene = Load<SceneAsset>(name);
  if (!scene) {
    if (const auto own = Bundle::Find("scene/" + InSmallLetters(name))) scene = own->Load<SceneAsset>(name);
  }
  return scene ? [scene] { return scene->Build(); } : Scenes::Builder();
}
