/*
 * Gathers triangles on the processor and hands them to the card in one go. Pictures are cut where
 * they fade and become fans, ribbons become rows of quads, and both append to the same corners and
 * indices, so one draw can cover them all. Adding touches only these lists: the card has them
 * after `Send`, which also makes the layout that `Bind` needs.
 */
#include "engine/render/drawing/Batch.h"

#include "engine/render/Fingerprint.h"
#include "engine/render/drawing/Buffers.h"

Batch::~Batch() { FreeBuffers(_layout, _buffers); }

/// How far a corner lies above a plane: 0 lies on it.
static float Above(glm::vec4 plane, const Batch::Corner& corner) { return glm::dot(plane, glm::vec4(corner.Place, 1)); }

/// The part of a convex shape above a plane.
static std::vector<Batch::Corner> PartAbove(glm::vec4 plane, std::span<const Batch::Corner> shape) {
  // Goes around the edges once. Corners above are kept, and an edge that changes sides adds the
  // point where it meets the plane. A shape wholly below gives an empty list.
  std::vector<Batch::Corner> part;
  for (size_t i = 0; i < shape.size(); i++) {
    const Batch::Corner &from = shape[i], &to = shape[(i + 1) % shape.size()];
    const float begin = Above(plane, from), end = Above(plane, to);
    if (begin >= 0) part.push_back(from);
    if ((begin < 0) == (end < 0)) continue;
    // The two heights lie on different sides, so the divisor is never 0. Heights of 0.25 and -0.75
    // meet the plane after a quarter of the way.
    const float share = begin / (begin - end);
    part.push_back({glm::mix(from.Place, to.Place, share), from.Color, glm::mix(from.TexCoord, to.TexCoord, share)});
  }
  return part;
}

void Batch::AddPicture(const Silhouette& silhouette, const Rect& part, glm::vec3 corner, glm::vec3 right, glm::vec3 up,
                       ColorBytes color, glm::vec4 shown) {
  const glm::vec2 size = part.Size();
  // A part that takes a quarter of the texture and is drawn 2 wide counts as 8.
  _width = std::max(_width, glm::length(right) / size.x);
  std::array<Corner, std::tuple_size_v<Silhouette>> shape;
  std::ranges::transform(silhouette, shape.begin(), [&](glm::vec2 at) {
    return Corner{corner + right * at.x + up * at.y, color, part.Min + size * at};
  });
  // Above this plane `shown` is at least 1, so nothing fades there.
  const glm::vec4 whole = shown - glm::vec4(0, 0, 0, 1);
  if (std::ranges::all_of(shape, [&](const Corner& at) { return Above(whole, at) >= 0; })) return AddShape(shape);
  AddShape(PartAbove(whole, shape));
  std::vector<Corner> fading = PartAbove(-whole, PartAbove(shown, shape));
  // `shown` lies between 0 and 1 here and changes evenly, as the card's mixing between corners
  // does. Halfway, an alpha of 200 becomes 100.
  for (Corner& at : fading) at.Color.a = static_cast<uint8_t>(static_cast<float>(color.a) * Above(shown, at));
  AddShape(fading);
}

void Batch::AddShape(std::span<const Corner> corners) {
  const auto first = static_cast<uint32_t>(_corners.size()), count = static_cast<uint32_t>(corners.size());
  _corners.insert(_corners.end(), corners.begin(), corners.end());
  // A fan around the first corner: four corners give 0 1 2 and 0 2 3. Fewer than three give no
  // triangle.
  for (uint32_t i = 2; i < count; i++) _indices.insert(_indices.end(), {first, first + i - 1, first + i});
}

void Batch::AddRibbon(std::span<const Corner> corners) {
  const auto first = static_cast<uint32_t>(_corners.size()), count = static_cast<uint32_t>(corners.size());
  _corners.insert(_corners.end(), corners.begin(), corners.end());
  // Six corners make two quads, at 0 and at 2. A single corner left at the end joins none.
  for (uint32_t i = first; i + 3 < first + count; i += 2) {
    _indices.insert(_indices.end(), {i, i + 1, i + 2, i + 2, i + 1, i + 3});
  }
}

uint64_t Batch::Print() const {
  Fingerprint print;
  print.AddBytes(_corners.data(), _corners.size() * sizeof(Corner));
  return print.Sum;
}

void Batch::Bind() { glBindVertexArray(_layout); }

static constexpr CornerPart kParts[] = {
    {3, GL_FLOAT, offsetof(Batch::Corner, Place)},
    {4, GL_UNSIGNED_BYTE, offsetof(Batch::Corner, Color)},
    {2, GL_FLOAT, offsetof(Batch::Corner, TexCoord)},
};

void Batch::Send() {
  if (!_layout) MakeBuffers(_layout, _buffers, sizeof(Corner), kParts);
  glBindVertexArray(_layout);
  FillBuffers(_buffers, std::as_bytes(std::span(_corners)), _indices);
}
