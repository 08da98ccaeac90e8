#pragma once
#include "engine/ui/graphics/Cover.h"

/// The caret over a label, and what is marked there. All places are measured across, from the left edge of the label.
class TextCursor : public Cover {
 public:
  float Caret = 0;
  float MarkFrom = 0, MarkTo = 0;
  /// What an input method has not settled yet is underlined.
  float LineFrom = 0, LineTo = 0;
  float Height = 0;

  /// To be called after a change. The caret begins to blink anew.
  void Changed();
  void LateUpdate() override;
  void FillMesh(VertexList& mesh) override;

 private:
  bool IsVisible() const;
  double _since = 0;  // in real time
  bool _wasVisible = false;
};
