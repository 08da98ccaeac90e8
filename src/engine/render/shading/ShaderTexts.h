#pragma once
#include <initializer_list>
#include <span>
#include <string_view>

#include "engine/render/Material.h"

/// Whether a surface moves with the viewer, but keeps its height: so the viewer never comes nearer to it.
enum class GoesAlong : uint8_t {
  No,
  Level,   // the sea
  Wholly,  // the sky, which lies behind all else
};

/// A shader as it is written.
struct ShaderText {
  std::string_view Name;
  ::Blending Blending;
  /// How it colours a pixel.
  std::string_view Pixel;
  /// The parts of the common code that the shader needs, as names that are defined there.
  std::initializer_list<std::string_view> Needs = {};
  /// A switch is a number or keyword that selects a program of its own: what is off costs nothing.
  std::initializer_list<std::string_view> Switches = {};
  /// When this is off, the backs of triangles are left out: those of closed bodies are hidden anyway.
  bool ShowsBacks = true;
  ::GoesAlong GoesAlong = ::GoesAlong::No;
  /// What the shader works out for each corner of a triangle; most do the usual.
  std::string_view Corner = "void main() { Stand(); }";
  /// Another shader, which is laid over the whole picture, by as much as the alpha of what is there leaves. So a
  /// surface can rest though its gloss changes.
  std::string_view Gloss = {};
};

std::span<const ShaderText> ShaderTexts();
/// These texts stand before the code of every shader.
extern const std::string_view CommonCornerText, CommonPixelText;
