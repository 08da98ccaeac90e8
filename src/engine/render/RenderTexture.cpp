#include "engine/render/RenderTexture.h"

#include "engine/render/Screen.h"
#include "engine/render/drawing/Card.h"
#include "engine/render/drawing/SmoothEdges.h"
#include "engine/render/drawing/Triangles.h"

RenderTexture::RenderTexture(int width, int height, int depthBits, PixelFormat format)
    : Texture(glm::ivec2(width, height)), _depthBits(depthBits), _format(format) {}

RenderTexture::~RenderTexture() {
  if (!_name || !HasCard()) return;
  glDeleteFramebuffers(2, _frames);
  glDeleteRenderbuffers(1, &_depth);
  DropSmooth();
}

bool RenderTexture::IsLike(const RenderTexture& other) const {
  return _width == other._width && _height == other._height && _depthBits == other._depthBits &&
         _format == other._format;
}

unsigned RenderTexture::OnCard() {
  if (!_name) Make();
  return _name;
}

void RenderTexture::Bind(bool withDepth) {
  OnCard();
  glBindFramebuffer(GL_FRAMEBUFFER, _frames[withDepth]);
  if (withDepth && _depthBits > 0 && !_depth) MakeDepth();
}

void RenderTexture::BindSmooth(int samples) {
  if (_samples != samples) {
    DropSmooth();
    _samples = samples;
    glGenFramebuffers(2, _smoothFrames);
    glGenRenderbuffers(3, _smoothParts);
    const GLenum format = _format == PixelFormat::RGB565 ? GL_RGB565 : GL_RGBA8;
    const auto add = [&](int part, int partSamples, GLenum partFormat, GLenum place) {
      glBindRenderbuffer(GL_RENDERBUFFER, _smoothParts[part]);
      glRenderbufferStorageMultisample(GL_RENDERBUFFER, partSamples, partFormat, _width, _height);
      glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, _smoothParts[part]);
    };
    glBindFramebuffer(GL_FRAMEBUFFER, _smoothFrames[0]);
    add(0, samples, format, GL_COLOR_ATTACHMENT0);
    add(1, samples, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
    glBindFramebuffer(GL_FRAMEBUFFER, _smoothFrames[1]);
    add(2, 0, format, GL_COLOR_ATTACHMENT0);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, _smoothFrames[0]);
}

void RenderTexture::TakeSmooth() {
  // Samples are mixed only into the very same format, which may not be the texture's own.
  const auto copy = [&](unsigned from, unsigned to) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
    glBlitFramebuffer(0, 0, _width, _height, 0, 0, _width, _height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  };
  Bind(false);
  copy(_smoothFrames[0], _smoothFrames[1]);
  copy(_smoothFrames[1], _frames[0]);
}

void RenderTexture::Copy(RenderTexture& from) {
  Version = from.Version;
  if (from._width != _width || from._height != _height) return Stretch(from);
  const bool withDepth = _depthBits > 0 && from._depthBits == _depthBits;
  Bind(withDepth);
  from.OnCard();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from._frames[withDepth]);
  glBlitFramebuffer(0, 0, _width, _height, 0, 0, _width, _height,
                    GL_COLOR_BUFFER_BIT | (withDepth ? GL_DEPTH_BUFFER_BIT : 0), GL_NEAREST);
}

/// Shared by all render textures, which use it one after the other.
static std::vector<ColorBytes> smoothed;

void RenderTexture::SmoothEdges() {
  if (DrawCount::WithoutCard) return;
  smoothed.resize(static_cast<size_t>(_width) * _height);
  Bind(false);
  glReadPixels(0, 0, _width, _height, PixelOrder(), GL_UNSIGNED_BYTE, smoothed.data());
  ::SmoothEdges(smoothed, _width);
  glBindTexture(GL_TEXTURE_2D, _name);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, _width, _height, PixelOrder(), GL_UNSIGNED_BYTE, smoothed.data());
}

void RenderTexture::DropSmooth() {
  smoothed = std::vector<ColorBytes>();
  if (std::exchange(_samples, 0) == 0) return;
  glDeleteFramebuffers(2, _smoothFrames);
  glDeleteRenderbuffers(3, _smoothParts);
}

void RenderTexture::Make() {
  RequireCard();
  glGenTextures(1, &_name);
  glBindTexture(GL_TEXTURE_2D, _name);
  if (_format == PixelFormat::RGB565) {
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGB565, _width, _height);
  } else {
    glTexImage2D(GL_TEXTURE_2D, 0, PixelOrder(), _width, _height, 0, PixelOrder(), GL_UNSIGNED_BYTE, nullptr);
  }
  SetSampling();

  glGenFramebuffers(2, _frames);
  for (const unsigned frame : _frames) {
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _name, 0);
  }
}

/// Made as late as this, since many pictures never need depth, and it takes as much memory as they do.
void RenderTexture::MakeDepth() {
  glGenRenderbuffers(1, &_depth);
  glBindRenderbuffer(GL_RENDERBUFFER, _depth);
  const GLenum format = _depthBits > 16 ? GL_DEPTH_COMPONENT24 : GL_DEPTH_COMPONENT16;
  glRenderbufferStorage(GL_RENDERBUFFER, format, _width, _height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depth);
}

Ref<Texture> RenderTexture::ReadPixels() {
  Screen::CatchUp();
  Bind(false);
  std::vector<ColorBytes> pixels(static_cast<size_t>(_width) * _height);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, _width, _height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  return New<Texture>(_width, _height, std::move(pixels));
}
