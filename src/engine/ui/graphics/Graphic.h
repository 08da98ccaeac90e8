#pragma once
#include <glm/vec2.hpp>

#include "engine/render/Material.h"
#include "engine/ui/graphics/VertexList.h"
#include "engine/ui/layout/Box.h"

class Camera;

/// Something that the interface draws: it fills a mesh, and fills it again only when it has been marked. Overrides of
/// the hooks call those of this class.
class Graphic : public Component {
 public:
  /// The mesh is filled anew before the next picture.
  void MarkVertices() { _stale = true; }
  /// The texture or material has changed.
  void MarkMaterial() { _staleMaterial = true; }
  /// The size that it would like to have has changed.
  void MarkLayout();

  Marked<::Color, &Graphic::MarkVertices> Color{this, ::Color{1, 1, 1, 1}};
  /// Sets the alpha of its colour.
  void SetAlpha(float alpha);
  /// None is the interface's own.
  Marked<Ref<::Material>, &Graphic::MarkMaterial> Material{this};
  virtual void RaycastTargetChanged();
  /// Catches touches.
  Marked<bool, &Graphic::RaycastTargetChanged> RaycastTarget{this, true};
  /// Masks above it clip it.
  Marked<bool, &Graphic::MarkMaterial> Maskable{this, true};
  /// Not drawn, but still touched.
  Marked<bool, &Graphic::MarkMaterial> Culled{this, false};

  /// In the object's own space; `Box().Area()` is the rectangle to fill.
  virtual void FillMesh(VertexList& mesh);
  /// Whether a touch there hits it. Asked for points inside the rectangle only.
  virtual bool HitTest(glm::vec2 screenPoint, Camera* camera);
  /// What covers its mesh; none is white.
  virtual Ref<Texture> MainTexture();

  ::Box& Box() const;
  /// The canvas that draws it; none outside of any.
  Ref<::Canvas> Canvas() const;

  void OnEnable() override;
  void OnDisable() override;

 protected:
  /// It shows letters: they are drawn for the pixels of the screen, and would blur between them.
  bool _hasLetters = false;
  /// It has straight edges, which would be blurred between the pixels.
  bool _hasEdges = false;

 private:
  friend class ::Canvas;

  /// `FillMesh`, then the effects of the object.
  void Refill();

  VertexList _mesh;
  Rect _extent;  // of the mesh
  bool _stale = true, _staleMaterial = true;
};

Tween ColorTo(const Ref<Graphic>& graphic, Color color, float seconds);
Tween AlphaTo(const Ref<Graphic>& graphic, float alpha, float seconds);
