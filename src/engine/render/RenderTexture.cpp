#include "engine/render/RenderTexture.h"

#include "engine/render/Card.h"

RenderTexture::RenderTexture(int width, int height, int depthBits, PixelFormat format)
    : Texture(glm::ivec2(width, height)), _depthBits(depthBits), _format(format) {}

RenderTexture::~RenderTexture() {
  if (!_frame || !HasCard()) return;
  glDeleteFramebuffers(1, &_frame);
  glDeleteRenderbuffers(1, &_depth);
}

unsigned RenderTexture::OnCard() {
  if (!_name) Bind();
  return _name;
}

void RenderTexture::Bind() {
  RequireCard();
  if (_frame) return glBindFramebuffer(GL_FRAMEBUFFER, _frame);

  glGenTextures(1, &_name);
  glBindTexture(GL_TEXTURE_2D, _name);
  glTexStorage2D(GL_TEXTURE_2D, 1, _format == PixelFormat::RGB565 ? GL_RGB565 : GL_RGBA8, _width, _height);
  for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) {
    glTexParameteri(GL_TEXTURE_2D, edge, Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE);
  }
  for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) {
    glTexParameteri(GL_TEXTURE_2D, filter, Smooth ? GL_LINEAR : GL_NEAREST);
  }

  glGenFramebuffers(1, &_frame);
  glBindFramebuffer(GL_FRAMEBUFFER, _frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _name, 0);
  if (_depthBits > 0) {
    glGenRenderbuffers(1, &_depth);
    glBindRenderbuffer(GL_RENDERBUFFER, _depth);
    const GLenum format = _depthBits > 16 ? GL_DEPTH_COMPONENT24 : GL_DEPTH_COMPONENT16;
    glRenderbufferStorage(GL_RENDERBUFFER, format, _width, _height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depth);
  }
}

Ref<Texture> RenderTexture::ReadPixels() {
  Bind();
  std::vector<ColorBytes> pixels(static_cast<size_t>(_width) * _height);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, _width, _height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  return New<Texture>(_width, _height, std::move(pixels));
}
