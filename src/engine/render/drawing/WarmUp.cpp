/*
 * Draws at most three indices of each renderer under an object into a target of 4 by 4 pixels,
 * with the blending, culling and `Shader::Use` that `WorldView` also goes through. It sets the
 * depth test and culling for itself and switches both off at the end.
 */
#include "engine/render/Light.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Renderer.h"
#include "engine/render/drawing/Batch.h"
#include "engine/render/drawing/Card.h"
#include "engine/render/drawing/Triangles.h"
#include "engine/render/shading/Shader.h"

/// Shaders are finished only when something is drawn with them, in the same way as later: so everything is drawn here,
/// too small to be seen.
void Renderer::WarmUp(const SceneObject& object) {
  static const auto target = New<RenderTexture>(4, 4);
  // Never deleted, so its destructor does not run when the program ends.
  static auto& speck = *new Batch;
  speck.Clear();
  speck.AddPicture({}, {}, {}, {}, {}, {});
  target->Bind(true);
  glViewport(0, 0, 4, 4);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
  Light::Apply();
  for (const auto& renderer : object.GetAllInChildren<Renderer>(true)) {
    if (!renderer->Material || (!renderer->Mesh && !renderer->IsMadeAnew())) continue;
    renderer->Prepare();
    ::Material& material = *renderer->Material;
    Shader& shader = Shader::Find(material.Shader);
    SetBlending(BlendingOf(material));
    shader.ShowsBacks ? glDisable(GL_CULL_FACE) : glEnable(GL_CULL_FACE);
    // Without a mesh the triangles count as coloured, just as `WorldView::DrawMade` passes `true`.
    const bool hasColors = !renderer->Mesh || renderer->Mesh->HasColors();
    // The zero matrix stands where `ToPicture` would, and lets all corners fall together.
    shader.Use(glm::mat4(0), glm::mat4(1), {&renderer->Values, &material}, renderer->Picture(), hasColors);
    if (renderer->Mesh) {
      DrawTriangles(*renderer->Mesh, 0, std::min(3, renderer->Mesh->Count()));
    } else {
      speck.Send();
      DrawTriangles(0, 3);
    }
  }
  glDisable(GL_CULL_FACE);
  glDisable(GL_DEPTH_TEST);
}
