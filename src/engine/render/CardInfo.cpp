/*
 * Reads the renderer, vendor and version strings from OpenGL, or leaves them empty without a card.
 */
#include "engine/render/CardInfo.h"

#include "engine/render/drawing/Card.h"

CardInfo CardInfo::Read() {
  if (!HasCard()) return {};
  const auto text = [](GLenum name) { return std::string(reinterpret_cast<const char*>(glGetString(name))); };
  return {text(GL_RENDERER), text(GL_VENDOR), text(GL_VERSION)};
}
