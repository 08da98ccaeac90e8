#include "ui/widgets/effects/MarqueeLight.h"

#include "engine/object/Clock.h"
#include "engine/object/Ease.h"
#include "engine/ui/graphics/Image.h"
#include "ui/widgets/layout/ListPool.h"

static constexpr float kPauseBeforeSides = 0.5f, kPauseBeforeTop = 3;

void MarqueeLight::OnEnable() {
  MeshEffect::OnEnable();
  _begin = Clock::Game();
}

float MarqueeLight::Time() const {
  const float turn = xMoveTime + kPauseBeforeSides + yMoveTime + kPauseBeforeTop;
  return static_cast<float>(std::fmod(Clock::Game() - _begin, turn));
}

void MarqueeLight::Update() {
  const float time = Time(), sides = time - xMoveTime - kPauseBeforeSides;
  const bool isLit = time <= xMoveTime || (sides >= 0 && sides <= yMoveTime);
  if (isLit || _isLit) MarkVertices();
  _isLit = isLit;
}

MarqueeLight::Run MarqueeLight::At(float time, float moveTime, float alphaTime, const KeyCurve& width) {
  if (time < 0 || time > moveTime) return {};
  const float way = time / moveTime;
  const float shown = Eased(Ease::InQuart, std::min(time / alphaTime, 1.0f));
  const float hidden = Eased(Ease::InQuart, std::clamp(1 - (moveTime - time) / alphaTime, 0.0f, 1.0f));
  return {way, width.Keys.empty() ? way : width.At(way), ColorBytes(Color{0, 0, 0, shown * (1 - hidden)}).a};
}

void MarqueeLight::ModifyMesh(VertexList& mesh) {
  const auto image = Get<Image>();
  if (!image || mesh.Vertices.size() != 4) return;  // a sliced or tiled picture is no light
  const ListPool<Vertex>::Lent light;
  const ListPool<uint32_t>::Lent indices;
  std::swap(*light, mesh.Vertices);
  std::swap(*indices, mesh.Indices);
  glm::vec2 middle(0);
  for (const Vertex& vertex : *light) middle += glm::vec2(vertex.Position) / 4.0f;

  const Rect area = image->Box().Area();
  const Run x = At(Time(), xMoveTime, xAlphaTime, xWidthCurve);
  const Run y = At(Time() - xMoveTime - kPauseBeforeSides, yMoveTime, yAlphaTime, yWidthCurve);
  // From the lower left corner up, from the upper left to the right, from the upper right down, and back.
  static constexpr glm::vec2 begins[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}}, ways[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
  for (int i = 0; i < 4; i++) {
    const bool isUpright = i % 2 == 0;
    const Run& run = isUpright ? y : x;
    if (run.Alpha == 0) continue;
    const glm::vec2 size = isUpright ? ySize : xSize, half(size.x * run.Width, size.y);
    const glm::vec2 inset = isUpright ? glm::vec2(size.y, size.x) : size;
    const Rect path{area.Min + inset, area.Max - inset};
    const float length = area.Size()[isUpright ? 1 : 0] - size.x - half.x;
    const glm::vec2 place = glm::mix(path.Min, path.Max, begins[i]) + ways[i] * (run.Way * length);

    const auto first = static_cast<uint32_t>(mesh.Vertices.size());
    for (Vertex vertex : *light) {
      const glm::vec2 corner = glm::sign(glm::vec2(vertex.Position) - middle) * half;
      vertex.Position = {place + (isUpright ? glm::vec2(corner.y, corner.x) : corner), 0};
      vertex.Color.a = run.Alpha;
      mesh.Vertices.push_back(vertex);
    }
    for (const uint32_t index : *indices) mesh.Indices.push_back(first + index);
  }
}
