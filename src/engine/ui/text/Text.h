#pragma once
#include <string>

#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/Alignment.h"
#include "engine/ui/layout/LayoutSize.h"
#include "engine/ui/text/TextBlock.h"

/// Shows a text.
class Text : public Graphic, public HasLayoutSize {
 public:
  Text();
  void MarkText();

  Marked<std::string, &Text::MarkText> Content{this};
  Marked<TextStyle, &Text::MarkText> Style{this};
  Marked<::Alignment, &Text::MarkVertices> Alignment{this, ::Alignment::TopLeft};
  /// Breaks lines at the rectangle's edge, or goes on beyond it.
  Marked<bool, &Text::MarkText> Wrap{this, true};
  /// Colours in the text count. Off for labels that show only what players typed.
  Marked<bool, &Text::MarkText> Markup{this, true};

  // What any text would measure in this label, at once: also while it is inactive.
  float PreferredWidth(std::string_view text) const;
  float PreferredHeight(std::string_view text, float width) const;

  /// The text as it is drawn: broken for its rectangle, perhaps with a smaller type, and placed there. It stands until
  /// the next text is laid out or measured.
  const TextBlock& Block() const;

  void FillMesh(VertexList& mesh) override;
  Ref<Texture> MainTexture() override;
  LayoutSize AskSize(int axis) override;

 private:
  glm::vec2 Measure(std::string_view text, float width) const;
};
