#include "ui/widgets/effects/OutlineShadow.h"

#include <glm/gtc/constants.hpp>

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
static std::vector<glm::vec2> PushesOf(const VertexList& mesh, glm::vec2 size) {
  static constexpr glm::vec2 corners[] = {{-1, 1}, {1, 1}, {1, -1}, {1, -1}, {-1, -1}, {-1, 1}};
  std::vector<glm::vec2> pushes(mesh.Vertices.size(), glm::vec2(0));
  for (size_t i = 0; i + 6 <= mesh.Indices.size(); i += 6) {
    const uint32_t* quad = &mesh.Indices[i];
    const float height = mesh.Vertices[quad[0]].Position.y - mesh.Vertices[quad[4]].Position.y;
    if (std::abs(height) < 0.001f) continue;
    for (size_t k = 0; k < 6; k++) pushes[quad[k]] = corners[k] * size;
  }
  return pushes;
}

void OutlineShadow::ModifyMesh(VertexList& mesh) {
  const VertexList own = mesh;
  mesh.Clear();
  const auto add = [&](ColorBytes color, glm::vec2 way, bool fades, const std::vector<glm::vec2>& pushes = {}) {
    const auto first = static_cast<uint32_t>(mesh.Vertices.size());
    for (size_t i = 0; i < own.Vertices.size(); i++) {
      Vertex& copy = mesh.Vertices.emplace_back(own.Vertices[i]);
      copy.Position += glm::vec3(pushes.empty() ? way : way + pushes[i], 0);
      const int alpha = copy.Color.a;
      copy.Color = color;
      if (fades) copy.Color.a = static_cast<uint8_t>(color.a * alpha / 255);
    }
    for (const uint32_t index : own.Indices) mesh.Indices.push_back(first + index);
  };
  const auto addShadow = [&] {
    add(shadowEffectColor.Get(), shadowEffectDistance, shadowUseGraphicAlpha,
        UsePointProjection ? PushesOf(own, ExpandSize) : std::vector<glm::vec2>());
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
  mesh.Vertices.insert(mesh.Vertices.end(), own.Vertices.begin(), own.Vertices.end());
  for (const uint32_t index : own.Indices) mesh.Indices.push_back(first + index);
}
