#include "ui/widgets/effects/OutlineShadow.h"

#include <glm/gtc/constants.hpp>

#include "ui/widgets/layout/ListPool.h"

void OutlineShadow::Changed() {
  constexpr float kMostDistance = 600;
  for (auto* distance : {&outlineEffectDistance, &shadowEffectDistance}) {
    distance->Keep(glm::clamp(distance->Get(), -kMostDistance, kMostDistance));
  }
  ExpandSize.Keep(glm::max(ExpandSize.Get(), glm::vec2(0)));
  CircleCount.Keep(std::clamp(CircleCount.Get(), 1, 5));
  for (auto* samples : {&FirstSample, &SampleIncrement}) samples->Keep(std::clamp(samples->Get(), 1, 4));
  if (HasOwner()) MarkVertices();
}

/// How far each vertex of a letter is pushed outwards. Images begin their quads at another corner, and stay as they
/// are.
static void FindPushes(const std::vector<Vertex>& vertices, const std::vector<uint32_t>& indices, glm::vec2 size,
                       std::vector<glm::vec2>& pushes) {
  static constexpr glm::vec2 corners[] = {{-1, 1}, {1, 1}, {1, -1}, {1, -1}, {-1, -1}, {-1, 1}};
  pushes.resize(vertices.size(), glm::vec2(0));
  for (size_t i = 0; i + 6 <= indices.size(); i += 6) {
    const uint32_t* quad = &indices[i];
    const float height = vertices[quad[0]].Position.y - vertices[quad[4]].Position.y;
    if (std::abs(height) < 0.001f) continue;
    for (size_t k = 0; k < 6; k++) pushes[quad[k]] = corners[k] * size;
  }
}

void OutlineShadow::ModifyMesh(VertexList& mesh) {
  const ListPool<Vertex>::Lent vertices;
  const ListPool<uint32_t>::Lent indices;
  const ListPool<glm::vec2>::Lent pushes;
  std::swap(*vertices, mesh.Vertices);
  std::swap(*indices, mesh.Indices);
  const auto add = [&](ColorBytes color, glm::vec2 way, bool fades) {
    const auto first = static_cast<uint32_t>(mesh.Vertices.size());
    for (size_t i = 0; i < vertices->size(); i++) {
      Vertex& copy = mesh.Vertices.emplace_back((*vertices)[i]);
      copy.Position += glm::vec3(pushes->empty() ? way : way + (*pushes)[i], 0);
      const int alpha = copy.Color.a;
      copy.Color = color;
      if (fades) copy.Color.a = static_cast<uint8_t>(color.a * alpha / 255);
    }
    for (const uint32_t index : *indices) mesh.Indices.push_back(first + index);
  };
  const auto addShadow = [&] {
    if (UsePointProjection) FindPushes(*vertices, *indices, ExpandSize, *pushes);
    add(shadowEffectColor.Get(), shadowEffectDistance, shadowUseGraphicAlpha);
    pushes->clear();
  };
  const auto addOutline = [&](glm::vec2 way) { add(outlineEffectColor.Get(), way, outlineUseGraphicAlpha); };
  const glm::vec2 distance = outlineEffectDistance;

  switch (Effect) {
    case ::Effect::None:
      break;
    case ::Effect::Shadow:
      addShadow();
      break;
    case ::Effect::Outline:
      for (const glm::vec2 side : {glm::vec2(1, 1), {1, -1}, {-1, 1}, {-1, -1}}) addOutline(distance * side);
      break;
    case ::Effect::OutlineAndShadow:
      if (shadowEffectDistance.Get() != glm::vec2(0)) addShadow();
      if (distance == glm::vec2(0)) break;
      int samples = FirstSample;
      for (int circle = 1; circle <= CircleCount; circle++, samples += SampleIncrement) {
        const glm::vec2 radius = distance * (static_cast<float>(circle) / static_cast<float>(CircleCount));
        const float step = glm::two_pi<float>() / static_cast<float>(samples);
        float angle = circle % 2 ? step / 2 : 0;  // the samples of neighbouring circles lie between each other
        for (int i = 0; i < samples; i++, angle += step) {
          addOutline(radius * glm::vec2(std::cos(angle), std::sin(angle)));
        }
      }
  }

  const auto first = static_cast<uint32_t>(mesh.Vertices.size());
  mesh.Behind = first;
  mesh.Vertices.insert(mesh.Vertices.end(), vertices->begin(), vertices->end());
  for (const uint32_t index : *indices) mesh.Indices.push_back(first + index);
}
