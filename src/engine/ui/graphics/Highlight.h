#pragma once
#include "engine/ui/graphics/Cover.h"

class Selectable;

/// Shows which control the mouse points at, or which one keys have marked. Players who use fingers never see it.
class Highlight : public Cover {
 public:
  static void ShowHover(const Ref<Selectable>& control, bool isPressed);
  static void ShowFocus(const Ref<Selectable>& control);

  /// For a control that is a disc: its template sets this.
  bool Round = false;

  void FillMesh(VertexList& mesh) override;

 private:
  /// Shows what there is to show on an object, or nothing.
  static void Refresh(const Ref<SceneObject>& object);

  float _fill = 0;
  bool _hasFrame = false;
};
