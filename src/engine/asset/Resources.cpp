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

// ---------------------------------------------------------------- scenes

static Ref<SceneAsset> FindSceneFile(std::string_view name) {
  if (auto scene = Resources::Load<SceneAsset>(name)) return scene;
  const auto own = Bundle::Find("scene/" + InSmallLetters(name));
  return own ? own->Load<SceneAsset>(name) : nullptr;
}

static auto& prepared = *new std::map<std::string, std::vector<Ref<SceneObject>>, std::less<>>;

Scenes::Builder Resources::FindScene(std::string_view name) {
  if (const auto ready = prepared.extract(std::string(name))) return [roots = ready.mapped()] { return roots; };
  for (const auto& [_, roots] : std::exchange(prepared, {})) {
    for (const auto& root : roots) DestroyNow(root);
  }
  const auto scene = FindSceneFile(name);
  return scene ? [scene] { return scene->Build(); } : Scenes::Builder();
}

void Resources::PrepareScene(std::string_view name) {
  const auto scene = FindSceneFile(name);
  if (!scene || prepared.contains(name)) return;
  try {
    prepared.emplace(name, scene->Build());
  } catch (const std::exception&) {
    // The loading of the scene will meet the same error, and tell.
  }
}
