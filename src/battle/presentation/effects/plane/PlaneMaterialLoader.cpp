#include "battle/presentation/effects/plane/PlaneMaterialLoader.h"

#include <algorithm>

#include "core/content/Loader.h"
#include "core/data/RegexPools.h"
#include "engine/object/Maths.h"
#include "engine/type/Log.h"

namespace {

const Pattern LZName("^LZ$", Pattern::AnyCase);

bool EndsWith(const std::string& name, std::initializer_list<const char*> endings) {
  return std::ranges::any_of(endings, [&](const char* ending) { return name.ends_with(ending); });
}

/// Calls `take` for all objects that are switched on, in a template too.
template <class F>
void ForEachShown(SceneObject& object, F take) {
  if (!object.ActiveSelf()) return;
  take(object);
  for (int i = 0; i < object.ChildCount(); i++) ForEachShown(object.Child(i), take);
}

/// Where `part` lies, as `whole` sees it.
glm::mat4 PlaceIn(const SceneObject& whole, const SceneObject& part) {
  return PoseMatrix(whole.PointToLocal(part.Position()), glm::conjugate(whole.Rotation()) * part.Rotation(),
                    part.Scale() / whole.Scale());
}

void SetShadows(Renderer& renderer, ShadowCasting casting, bool shows) {
  renderer.Shadows = casting;
  renderer.ShowsShadows = shows;
}

}  // namespace

void PlaneMaterialLoader::Awake() {
  if (Renderers.empty()) SetRenderers();
}

// ---------------------------------------------------------------- which part is what

void PlaneMaterialLoader::SetRenderers() {
  Renderers.clear();
  ForEachShown(Owner(), [&](const SceneObject& object) {
    const auto renderer = object.Get<Renderer>();
    if (renderer && renderer->Mesh) Sort(renderer);
  });
  ForEachShown(Owner().Parent() ? *Owner().Parent() : Owner(), [&](const SceneObject& object) {
    if (object.Name == "DB") {
      DBRenderer = object.Get<Renderer>();
      if (DBRenderer) Renderers.push_back(DBRenderer);
    } else if (LZName.Matches(object.Name)) {
      LZRenderer = object.Get<Renderer>();
    }
  });
  for (const auto& part : {PilotRenderer, GlassRenderer, CabinRenderer}) {
    if (part) SetShadows(*part, ShadowCasting::None, false);
  }
  if (LZRenderer) SetShadows(*LZRenderer, ShadowCasting::None, true);
}

void PlaneMaterialLoader::Sort(const Ref<Renderer>& part) {
  const std::string& name = part->Owner().Name;
  if (EndsWith(name, {"_Pilot", "_Polit"})) {
    PilotRenderer = part;
  } else if (EndsWith(name, {"_Glass"})) {
    GlassRenderer = part;
  } else if (EndsWith(name, {"_Cabin"})) {
    CabinRenderer = part;
  } else if (!EndsWith(name, {"Polit", "_HUD"}) && name != "JL" && name != "DB") {
    Renderers.push_back(part);
  }
}

// ---------------------------------------------------------------- paint

void PlaneMaterialLoader::Load(const std::string& matName, bool highQualityTexture, bool showPilot, bool combineMesh) {
  if (Renderers.empty()) return;
  const auto material = Loader::PlaneMaterialLoader(matName, highQualityTexture);
  if (PilotRenderer) PilotRenderer->Owner().SetActive(showPilot);
  if (!material) return Log::Error(matName + " not exit");
  if (!combineMesh) {
    for (const auto& part : Renderers) part->Material = material;
    return;
  }
  Combine(material, !showPilot);
  if (!showPilot) return;
  SetAIRenderer(false);
  SetLod(material);
}

void PlaneMaterialLoader::LoadGlass(const std::string& matName, bool inHangar) {
  if (GlassRenderer) GlassRenderer->Material = Loader::GlassMaterialLoader(matName, inHangar);
}

void PlaneMaterialLoader::Combine(const Ref<Material>& material, bool includeDB) {
  auto whole = Get<Renderer>();
  if (!whole) {
    std::vector<Mesh::Part> parts;
    for (const auto& part : Renderers) {
      if (part != DBRenderer || includeDB) parts.push_back({part->Mesh, PlaceIn(Owner(), part->Owner())});
      part->Owner().SetActive(false);
    }
    Owner().Add<Renderer>();
    whole = Get<Renderer>();
    whole->Mesh = Mesh::Merge(parts);
    SetShadows(*whole, ShadowCasting::BothSides, true);
  }
  whole->Material = material;
}

void PlaneMaterialLoader::SetAIRenderer(bool watching) {
  const auto whole = Get<Renderer>();
  if (whole) SetShadows(*whole, watching ? ShadowCasting::BothSides : ShadowCasting::None, watching);
}

void PlaneMaterialLoader::RemoveMat() {
  for (const auto& part : Renderers) part->Material = nullptr;
  if (GlassRenderer) GlassRenderer->Material = nullptr;
}
void PlaneMaterialLoader::DisableAllRenderers() {
  for (const auto& part : Renderers) part->SetEnabled(false);
}

// ---------------------------------------------------------------- far away

void PlaneMaterialLoader::SetLod(const Ref<Material>& mat) {
  constexpr float kNear = 0.3f, kFar = 0.05f, kSpeck = 0;  // of the screen's height
  if (!_lods.empty()) {                                    // another coat
    for (size_t i = 1; i < _lods.size(); i++) {
      for (const auto& renderer : _lods[i].Renderers) renderer->Material = mat;
    }
    return;
  }
  _lods.push_back({kNear, Owner().GetAllInChildren<Renderer>()});
  const auto add = [&](const Ref<SceneObject>& source, float height) {
    if (!source) return false;
    const auto model = Instantiate(source, Ref<SceneObject>(&Owner()));
    model->SetLocalPosition({0, 0, 0});
    model->SetLocalRotation({1, 0, 0, 0});
    model->SetLocalScale({1, 1, 1});
    const auto renderers = model->GetAllInChildren<Renderer>();
    for (const auto& renderer : renderers) {
      SetShadows(*renderer, ShadowCasting::None, false);
      renderer->Material = mat;
    }
    _lods.push_back({height, renderers});
    return true;
  };
  if (!add(Loader::PlaneLod1Loader(Lod1Path), kFar)) _lods.front().Height = kFar;
  add(Loader::PlaneLod2Loader(Lod2Path), kSpeck);
  auto& group = Owner().Add<LodGroup>();
  group.Levels = _lods;
  group.RecomputeBounds();
}
