#pragma once
#include <map>
#include <string>

#include "engine/asset/Asset.h"
#include "engine/render/Mesh.h"
#include "engine/render/Rect.h"
#include "engine/render/Texture.h"

/// A rectangle of a texture, as the interface shows it. One pixel is one unit. Small ones share a texture, so that
/// neighbours are drawn together.
class Sprite : public Asset {
 public:
  Sprite() = default;
  /// All of a texture.
  explicit Sprite(const Ref<::Texture>& texture);

  Ref<::Texture> Texture;
  Rect Area;      // in the texture's pixels
  Edges Border;   // what keeps its size when the sprite is stretched
  Edges Padding;  // transparent edges that belong to the sprite, but not to the area

  /// In units, with the padding.
  glm::vec2 Size() const;
  /// Texture coordinates of the area, and of its part inside the border.
  Rect Outer() const;
  Rect Inner() const;
  /// Triangles that leave out most of what is transparent at the sides: for touches, and to draw less. In units around
  /// the middle of the area.
  const Ref<Mesh>& Shape();

 private:
  Ref<Mesh> _shape;
};

/// The borders of a bundle's sprites by their names: its file "Sprites.borders.json".
class SpriteBorders : public Asset {
 public:
  std::map<std::string, Edges> Borders;
};
