/*
 * Draws depth into a texture that shaders read by comparison; the texture and its framebuffer are
 * each made at first use and then kept.
 */
#include "engine/render/shading/ShadowMap.h"

#include "engine/render/drawing/Card.h"

ShadowMap::~ShadowMap() {
  if (_frame && HasCard()) glDeleteFramebuffers(1, &_frame);
}

unsigned ShadowMap::OnCard() {
  if (_name) return _name;
  glGenTextures(1, &_name);
  glBindTexture(GL_TEXTURE_2D, _name);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, _width, _height);
  SetSampling();
  // Reading it answers how much of the light arrives, mixed from neighbours.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  return _name;
}

void ShadowMap::Bind() {
  if (!_frame) {
    glGenFramebuffers(1, &_frame);
    glBindFramebuffer(GL_FRAMEBUFFER, _frame);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, OnCard(), 0);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, _frame);
  // The viewport stays at the map's size, so whoever draws elsewhere next has to set its own.
  glViewport(0, 0, _width, _height);
}
