#include <glm/gtc/matrix_transform.hpp>

#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Quality.h"
#include "engine/render/Renderer.h"
#include "engine/render/drawing/Card.h"
#include "engine/render/drawing/Triangles.h"
#include "engine/render/drawing/Viewer.h"
#include "engine/render/shading/Shader.h"
#include "engine/render/shading/ShadowMap.h"

/// Whether any of the sphere lies in the box that the map covers.
static bool Shows(const glm::mat4& toMap, const Sphere& sphere) {
  const glm::vec3 middle = toMap * glm::vec4(sphere.Middle, 1);
  const float reach = 1 + sphere.Radius * glm::length(glm::vec3(toMap[0][0], toMap[1][0], toMap[2][0]));
  return sphere.Radius >= 0 && std::max({std::abs(middle.x), std::abs(middle.y), std::abs(middle.z)}) < reach;
}

/// The map's width. Where the processor draws, it has no more pixels than the screen shows of what it covers.
static int SizeFor(glm::vec3 center, float range) {
  const int most = Quality::ShadowSize();
  const auto camera = Camera::Main();
  if (!DrawsInSoftware() || !camera) return most;
  const float shown = std::clamp(2 * range * Viewer(*camera).PixelsAt(center), 256.0f, 1024.0f);
  return std::min(most, 256 << std::lround(std::log2(shown / 256)));
}

void Light::DrawShadows() {
  const auto sun = std::ranges::find(All(), LightKind::Sun, &Light::Kind);
  const bool hasShadows = Quality::ShadowSize() > 0 && sun != All().end() && (*sun)->Range > 0;
  GlobalKeyword("_SHADOW", hasShadows);
  if (!hasShadows) return;

  const SceneObject& object = (*sun)->Owner();
  const float range = (*sun)->Range;
  const glm::quat turn = glm::conjugate(object.Rotation());
  const Ref<SceneObject>& around = (*sun)->ShadowsAround;
  const glm::vec3 center = around ? around->Position() : object.Position();
  const int size = SizeFor(center, range);
  // The map moves by whole pixels, or the edges of shadows would tremble.
  const float pixel = 2 * range / static_cast<float>(size);
  const glm::vec3 middle = glm::round(turn * center / pixel) * pixel;
  const glm::mat4 view = glm::translate(glm::mat4(1), -middle) * glm::mat4_cast(turn);
  const glm::mat4 toMap = glm::orthoLH_NO(-range, range, -range, range, -range, range) * view;
  Fingerprint print;
  print.AddBytes(&toMap, sizeof toMap);
  std::vector<std::pair<Renderer*, glm::mat4>> all;
  for (Renderer* renderer : Renderer::All()) {
    if (renderer->Shadows == ShadowCasting::None || !renderer->Mesh || !renderer->Material) continue;
    if (renderer->Material->Shader != "Lit" || !Shows(toMap, renderer->Around())) continue;
    const SceneObject& owner = renderer->Owner();
    const glm::mat4 place = PoseMatrix(owner.Position(), owner.Rotation(), owner.Scale());
    print.AddBytes(&place, sizeof place);
    print.Add(renderer->Mesh->Version);
    all.emplace_back(renderer, place);
  }

  static Ref<ShadowMap> map;
  if (!map || map->Width() != size) map = New<ShadowMap>(size);
  if (std::exchange(map->Version, print.Sum) == print.Sum) return;
  map->Bind();
  glDepthMask(true);
  glClear(GL_DEPTH_BUFFER_BIT);
  glEnable(GL_DEPTH_TEST);
  glEnable(GL_POLYGON_OFFSET_FILL);
  glPolygonOffset(2, 2);  // or surfaces would throw shadows on themselves
  glFrontFace(GL_CW);     // a mirrored picture may have been the last one
  for (const auto& [renderer, place] : all) {
    Shader::Find("Shadow").Use(toMap * place, place, {}, nullptr, false);
    renderer->Shadows == ShadowCasting::BothSides ? glDisable(GL_CULL_FACE) : glEnable(GL_CULL_FACE);
    DrawTriangles(*renderer->Mesh, 0, renderer->Mesh->Count());
  }
  glDisable(GL_CULL_FACE);
  glDisable(GL_POLYGON_OFFSET_FILL);
  glDisable(GL_DEPTH_TEST);

  // Texture coordinates and depth are each computed with one row of the matrix.
  const glm::mat4 rows =
      glm::transpose(glm::translate(glm::mat4(1), glm::vec3(0.5f)) * glm::scale(glm::mat4(1), glm::vec3(0.5f)) * toMap);
  const auto set = [](const char* name, glm::vec4 row) { SetGlobal(name, ::Color{row.x, row.y, row.z, row.w}); };
  set("_ToShadowX", rows[0]);
  set("_ToShadowY", rows[1]);
  set("_ToShadowZ", rows[2]);
  SetGlobal("_ShadowTex", map);
}
