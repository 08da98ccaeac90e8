/*
 * Puts blending and depth writes into OpenGL's state and issues the indexed draws; that state
 * lasts until it is set again, so it has to be right before each draw.
 */
#include "engine/render/drawing/Triangles.h"

#include "engine/render/drawing/Card.h"
#include "engine/render/shading/Shader.h"

Blending BlendingOf(const Material& material) {
  return material.Blending == Blending::AsShader ? Shader::Find(material.Shader).Blending : material.Blending;
}

void SetBlending(Blending blending) {
  if (blending == Blending::Solid) {
    glDisable(GL_BLEND);
  } else {
    glEnable(GL_BLEND);
    const GLenum rest = blending == Blending::Add ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
    // Alpha has factors of its own: when mixing, 0.5 laid over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75.
    glBlendFuncSeparate(GL_SRC_ALPHA, rest, GL_ONE, rest);
  }
  glDepthMask(blending == Blending::Solid);
}

void SetGlossBlending() {
  glEnable(GL_BLEND);
  glBlendFuncSeparate(GL_ONE_MINUS_DST_ALPHA, GL_ONE, GL_ZERO, GL_ONE);
  glDepthMask(false);
}

void DrawTriangles(Mesh& mesh, int first, int count) {
  mesh.Bind();
  DrawTriangles(first, count);
}

void DrawTriangles(int first, int count) {
  DrawCount::Calls++;
  if (DrawCount::WithoutCard) return;
  // The offset counts bytes: a `first` of 6 becomes 24.
  glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, reinterpret_cast<void*>(first * sizeof(uint32_t)));
}
