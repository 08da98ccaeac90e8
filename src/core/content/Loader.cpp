#include "core/content/Loader.h"

#include "app/update/AppUpdateSettings.h"
#include "core/content/TextureOriginalSizeData.h"
#include "platform/accounts/UserAccountSettings.h"

using GameFramework::ABManager;

// It is enough to declare the classes of assets here: the descriptions know them.

template <class T>
static Ref<T> Load(const std::string& bundle, const std::string& name) {
  return ABManager::LoadAsset<T>(bundle, name);
}

template <class T>
static Ref<T> LoadPart(const std::string& bundle, const std::string& name) {
  return FromValue<Ref<T>>(Loader::ComponentLoader(bundle, name, TypeOf<T>()));
}

/// From the bundle that the path names, "bundle:name", or else from this one.
template <class T>
static Ref<T> LoadFromPath(const std::string& path, const char* bundle) {
  if (path.empty()) return nullptr;
  const size_t colon = path.find(':');
  if (colon == path.npos || colon == 0 || colon + 1 == path.size()) return Load<T>(bundle, path);
  return Load<T>(path.substr(0, colon), path.substr(colon + 1));
}

bool Loader::IsComplete() {
  constexpr const char* kNeeded[] = {kSettings,           "encrypted/configfile", "encrypted/script", "languages",
                                     "ui/prefabs",        "ui/sprites",           "ui/textures",      "gameetc",
                                     "plane/playerprefab"};
  return std::ranges::all_of(kNeeded,
                             [](const char* name) { return ABManager::GetLoadedAssetBundle(name) != nullptr; });
}

// ---------------------------------------------------------------- texts and settings

Ref<TextAsset> Loader::ConfigLoader(const std::string& path) { return Load<TextAsset>("encrypted/configfile", path); }
Ref<TextAsset> Loader::LuaLoader(const std::string& path) { return Load<TextAsset>("encrypted/script", path); }
Ref<TextAsset> Loader::AudioConfigLoader() { return Load<TextAsset>("audio", "AudioConfig"); }

Ref<Asset> Loader::ScriptableConfigLoader(const std::string& path) { return Load<Asset>(kSettings, path); }
Ref<GameFramework::AppUpdateSettings> Loader::AppUpdateSettingsLoader(const std::string& path) {
  return ScriptableConfigLoader<GameFramework::AppUpdateSettings>(path);
}
Ref<GameFramework::UserAccountSettings> Loader::UserAccountSettingsLoader(const std::string& path) {
  return ScriptableConfigLoader<GameFramework::UserAccountSettings>(path);
}
Ref<Object> Loader::ScriptableConfigLoader(const std::string& path, const Type& type) {
  return ABManager::LoadAsset(kSettings, path, type);
}

// ---------------------------------------------------------------- pictures and sounds

Ref<Sprite> Loader::SpriteLoader(const std::string& path) { return LoadFromPath<Sprite>(path, "ui/sprites"); }
Ref<Texture> Loader::TextureLoader(const std::string& path) { return LoadFromPath<Texture>(path, "ui/textures"); }
glm::vec2 Loader::TextureSizeLoader(const std::string& texture) {
  const auto sizes = ScriptableConfigLoader<TextureOriginalSizeData>("TextureOriginalSizeData");
  return sizes ? sizes->GetSize(texture) : glm::vec2(0);
}
Ref<Sprite> Loader::ShadowSpriteLoader(const std::string& path) { return Load<Sprite>("shadow/sprites", path); }
Ref<Texture> Loader::PlaneDisplayTextureLoader(const std::string& path) {
  return Load<Texture>("plane/display/texture", path);
}
Ref<AudioClip> Loader::AudioClipLoader(const std::string& path) { return Load<AudioClip>("audio", path); }

// ---------------------------------------------------------------- templates

Ref<SceneObject> Loader::UIPrefabLoader(const std::string& path) {
  const bool isTeam = path == "Team_MyTeamInfo" || path == "Team_OtherTeamInfo";
  return PrefabLoader("ui/prefabs", isTeam ? "Team_TeamInfo" : path);
}
Ref<SceneObject> Loader::GameEctPrefabLoader(const std::string& path) { return PrefabLoader("gameetc", path); }
Ref<SceneObject> Loader::PlayerPlanePrefabLoader(const std::string& path) {
  return PrefabLoader("plane/playerprefab", path);
}
Ref<SceneObject> Loader::PlaneLod1Loader(const std::string& path) { return PrefabLoader("plane/model/lod2", path); }
Ref<SceneObject> Loader::PlaneLod2Loader(const std::string& path) { return PrefabLoader("plane/model/lod3", path); }
Ref<SceneObject> Loader::MissilePrefabLoader(const std::string& path) { return PrefabLoader("missile/prefab", path); }
Ref<SceneObject> Loader::ExplosionLoader(const std::string& name) { return PrefabLoader("explosion", name); }
Ref<SceneObject> Loader::PrefabLoader(const std::string& bundle, const std::string& path) {
  return Load<SceneObject>(bundle, path);
}
Ref<Material> Loader::PlaneMaterialLoader(const std::string& path, bool highQualityTexture) {
  return Load<Material>(highQualityTexture ? "plane/material" : "plane/material(1024)", path);
}
Ref<Material> Loader::GlassMaterialLoader(const std::string& path, bool inHangar) {
  return Load<Material>(inHangar ? "glass/hangar" : "glass/scene", path);
}

// ---------------------------------------------------------------- components of templates

Ref<Component> Loader::ComponentLoader(const std::string& bundle, const std::string& name, const Type& type) {
  return PrefabLoader(bundle, name)->Get(type.Name);
}

Ref<BulletMove> Loader::BulletLoader() { return LoadPart<BulletMove>("gameetc", "InstantBullet"); }
Ref<FakeBullet> Loader::FakeBulletLoader() { return LoadPart<FakeBullet>("gameetc", "FakeBullet"); }
Ref<MissileTrace> Loader::MissileTraceLoader() { return LoadPart<MissileTrace>("gameetc", "MissileTrace"); }
Ref<MissileChunk> Loader::MissileChunkLoader() { return LoadPart<MissileChunk>("gameetc", "MissileChunk"); }
Ref<ColorSmoke> Loader::ColorSmokeLoader() { return LoadPart<ColorSmoke>("gameetc", "ColorSmoke"); }
Ref<PlaneSmokeControl> Loader::PlaneSmokeLoader() { return LoadPart<PlaneSmokeControl>("gameetc", "PlaneSmoke"); }
Ref<DecoyOne> Loader::DecoyOneLoader() { return LoadPart<DecoyOne>("gameetc", "DecoyOne"); }
Ref<TargetRect> Loader::TargetRectLoader() { return LoadPart<TargetRect>("ui/prefabs", "TargetRect"); }
Ref<FlagTargetRect> Loader::FlagTargetRectLoader() { return LoadPart<FlagTargetRect>("ui/prefabs", "FlagTargetRect"); }
Ref<ShipTargetRect> Loader::ShipTargetRectLoader() { return LoadPart<ShipTargetRect>("ui/prefabs", "ShipTargetRect"); }
Ref<MissileArrow> Loader::MissileArrowRadarLoader() { return LoadPart<MissileArrow>("ui/prefabs", "MissileArrow"); }
Ref<UnitArrow> Loader::ArrowRadarLoader() { return LoadPart<UnitArrow>("ui/prefabs", "UnitArrow"); }
Ref<FlagArrow> Loader::FlagArrowRadarLoader() { return LoadPart<FlagArrow>("ui/prefabs", "FlagArrow"); }
Ref<ShipArrow> Loader::ShipArrowRadarLoader() { return LoadPart<ShipArrow>("ui/prefabs", "ShipArrow"); }
