#pragma once
#include "engine/object/Component.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Sphere.h"
#include "engine/type/Func.h"

class Batch;
class LodGroup;
class Texture;
struct Viewer;

/// Which sides of a surface throw shadows.
enum class ShadowCasting : uint8_t { None, Fronts, BothSides };

/// Shows a mesh at its object's place, to every camera that draws the object's layer. Without a material it is not
/// drawn.
class Renderer : public Component {
 public:
  Ref<::Mesh> Mesh;
  /// A change in it shows on everything that has this material.
  Ref<::Material> Material;
  /// Replaces the material by a copy, the first time, so that changes show here only.
  Ref<::Material> OwnMaterial();
  /// Values for this renderer alone; they win over those of the material.
  ShaderValues Values;

  /// Only what has a lit material throws shadows, or shows them.
  ShadowCasting Shadows = ShadowCasting::Fronts;
  bool ShowsShadows = true;

  /// Whether it was in the view of a camera in the last picture, however faint. If it was enabled since, whether its
  /// place is in view.
  bool Visible() const;
  /// Raised just before a camera draws it: what turns to the viewer does so here.
  Event<> BeforeDraw;

  /// Sends all that is drawn at an object and below it to the graphics card, and makes its shaders ready, so that no
  /// frame waits for them later. Templates too.
  static void WarmUp(const SceneObject& object);

  void OnEnable() override;
  void OnDisable() override;

  // ---- for the drawing code
  /// The enabled renderers of all scenes.
  static const std::vector<Renderer*>& All();
  /// To be called when a new picture begins.
  static void BeginPicture();
  void MarkSeen();
  /// Around all that it shows.
  virtual Sphere Around() const;
  /// Where it counts as being: blended things are drawn over those that are farther away.
  virtual glm::vec3 SortedAt(const Sphere& around) const { return around.Middle; }
  /// Whether it has no mesh, but makes its triangles anew for each picture, in the world.
  virtual bool IsMadeAnew() const { return false; }
  virtual void Fill(const Viewer&, Batch&) {}
  /// Reads what it needs of its picture's pixels, which are gone once the picture is on the card.
  virtual void Prepare() {}
  /// The texture that it shows in place of the material's, if there is one.
  virtual ::Texture* Picture() const { return nullptr; }

 private:
  friend class LodGroup;
  friend class WorldView;

  Ref<::Material> _own;
  size_t _place = 0;                  // among all
  int _seen = 0, _enabledBehind = 0;  // pictures, by their number
  LodGroup* _group = nullptr;
  unsigned _levels = 0;  // those of the group that show this renderer, a bit each
};
