#pragma once
#include <glm/vec2.hpp>
#include <string>

#include "core/content/ABManager.h"

class AudioClip;
class BulletMove;
class ColorSmoke;
class DecoyOne;
class FakeBullet;
class FlagArrow;
class FlagTargetRect;
class Material;
class MissileArrow;
class MissileChunk;
class MissileTrace;
class PlaneSmokeControl;
class ShipArrow;
class ShipTargetRect;
class Sprite;
class TargetRect;
class Texture;
class UnitArrow;

namespace GameFramework {
class AppUpdateSettings;
class UserAccountSettings;
}  // namespace GameFramework

/// Loads the game's content by kind: it alone knows which bundle has what. An asset that is not there is none.
class Loader {
 public:
  /// Whether there are all bundles without which nobody could play, or read what stands there.
  static bool IsComplete();

  // ---- texts and settings
  static Ref<TextAsset> ConfigLoader(const std::string& path);
  static Ref<TextAsset> LuaLoader(const std::string& path);
  static Ref<TextAsset> AudioConfigLoader();
  template <class T>
  static Ref<T> ScriptableConfigLoader(const std::string& path) {
    return GameFramework::ABManager::LoadAsset<T>(kSettings, ProcessPath(path));
  }
  static Ref<Asset> ScriptableConfigLoader(const std::string& path);
  /// The settings that there are under the first of these names, or else the defaults of their class. Ask each time
  /// instead of keeping them: before there is content, or before an update, they are others than later.
  template <class T, class... Names>
  static Ref<T> SettingsOrDefaults(const Names&... names) {
    static const auto& defaults = *new Ref<T>(New<T>());  // never destroyed
    Ref<T> settings;
    if (GameFramework::ABManager::GetLoadedAssetBundle(kSettings)) {
      (void)((settings = ScriptableConfigLoader<T>(names)) || ...);
    }
    return settings ? settings : defaults;
  }
  static Ref<GameFramework::AppUpdateSettings> AppUpdateSettingsLoader(const std::string& path);
  static Ref<GameFramework::UserAccountSettings> UserAccountSettingsLoader(const std::string& path);
  static Ref<Object> ScriptableConfigLoader(const std::string& path, const Type& type);
  static std::string ProcessPath(const std::string& path) { return path; }

  // ---- pictures and sounds; a path may name its bundle: "plane/display/texture:A10"
  static Ref<Sprite> SpriteLoader(const std::string& path);
  static Ref<Texture> TextureLoader(const std::string& path);
  /// What a texture measured before it was made smaller for the bundle; (0, 0) when nothing is known of it.
  static glm::vec2 TextureSizeLoader(const std::string& texture);
  static Ref<Sprite> ShadowSpriteLoader(const std::string& path);
  static Ref<Texture> PlaneDisplayTextureLoader(const std::string& path);
  static Ref<AudioClip> AudioClipLoader(const std::string& path);

  // ---- templates
  static Ref<SceneObject> UIPrefabLoader(const std::string& path);
  static Ref<SceneObject> GameEctPrefabLoader(const std::string& path);
  static Ref<SceneObject> PlayerPlanePrefabLoader(const std::string& path);
  static Ref<SceneObject> OtherPlanePrefabLoader(const std::string& path) { return PlayerPlanePrefabLoader(path); }
  static Ref<SceneObject> PlaneLod1Loader(const std::string& path);
  static Ref<SceneObject> PlaneLod2Loader(const std::string& path);
  static Ref<SceneObject> MissilePrefabLoader(const std::string& path);
  static Ref<SceneObject> ExplosionLoader(const std::string& name);
  static Ref<SceneObject> PrefabLoader(const std::string& bundle, const std::string& path);
  static Ref<Material> PlaneMaterialLoader(const std::string& path, bool highQualityTexture);
  static Ref<Material> GlassMaterialLoader(const std::string& path, bool inHangar);

  // ---- components of templates; these throw when there is no such template
  template <class T>
  static Ref<T> ComponentLoader(const std::string& bundle, const std::string& name) {
    return PrefabLoader(bundle, name)->template Get<T>();
  }
  static Ref<Component> ComponentLoader(const std::string& bundle, const std::string& name, const Type& type);
  static Ref<BulletMove> BulletLoader();
  static Ref<FakeBullet> FakeBulletLoader();
  static Ref<MissileTrace> MissileTraceLoader();
  static Ref<MissileChunk> MissileChunkLoader();
  static Ref<ColorSmoke> ColorSmokeLoader();
  static Ref<PlaneSmokeControl> PlaneSmokeLoader();
  static Ref<DecoyOne> DecoyOneLoader();
  static Ref<TargetRect> TargetRectLoader();
  static Ref<FlagTargetRect> FlagTargetRectLoader();
  static Ref<ShipTargetRect> ShipTargetRectLoader();
  static Ref<MissileArrow> MissileArrowRadarLoader();
  static Ref<UnitArrow> ArrowRadarLoader();
  static Ref<FlagArrow> FlagArrowRadarLoader();
  static Ref<ShipArrow> ShipArrowRadarLoader();

 private:
  static constexpr const char* kSettings = "encrypted/scriptableconfig";
};
