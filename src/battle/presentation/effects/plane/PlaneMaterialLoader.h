#pragma once
#include <string>
#include <vector>

#include "engine/render/LodGroup.h"

/// Paints the model of a plane. Planes that the player only sees become one mesh, with plainer models for afar.
///
/// The names of its objects tell what they are: "F15_Pilot", "F15_Glass", "F15_Cabin", "F15_HUD", "LZ" for the wheels
/// and "DB" for what only the hangar shows. All else is painted.
class PlaneMaterialLoader : public Component {
 public:
  // The plainer models that are shown far away.
  std::string Lod1Path, Lod2Path;

  // Found by themselves.
  std::vector<Ref<Renderer>> Renderers;
  Ref<Renderer> PilotRenderer, GlassRenderer, CabinRenderer, LZRenderer, DBRenderer;

  void SetRenderers();
  void Load(const std::string& matName, bool highQualityTexture, bool showPilot, bool combineMesh);
  void LoadGlass(const std::string& matName, bool inHangar);
  /// Joins all painted parts into one mesh. A second call only paints that anew.
  void Combine(const Ref<Material>& material, bool includeDB);
  /// Whether that mesh throws shadows, and shows those of others.
  void SetAIRenderer(bool watching);
  void SetLod(const Ref<Material>& mat);
  void RemoveMat();
  void DisableAllRenderers();

  void Awake() override;

 private:
  void Sort(const Ref<Renderer>& part);

  std::vector<LodGroup::Level> _lods;
};
