#pragma once
#include "engine/ui/graphics/Cover.h"

class Selectable;

/// Shows which control the mouse points at, and which one keys would go to. Players who use fingers never see it.
class Highlight : public Cover {
 public:
  static void ShowHover(const Ref<Selectable>& control, bool isPressed);
  static void ShowFocus(const Ref<Selectable>& control);

  void FillMesh(VertexList& mesh) override;

 private:
  /// Shows what there is to show on an object, or nothing.
  static void Refresh(const Ref<SceneObject>& object);

  float _fill = 0;
  bool _hasFrame = false;
};
