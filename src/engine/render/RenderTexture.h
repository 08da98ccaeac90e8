#pragma once
#include "engine/render/Texture.h"

enum class PixelFormat : uint8_t { RGBA8, RGB565 };

/// A texture that cameras draw into. It keeps its picture until they draw again.
class RenderTexture : public Texture {
 public:
  RenderTexture(int width, int height, int depthBits = 24, PixelFormat format = PixelFormat::RGBA8);
  ~RenderTexture() override;

  /// An empty one of the same size and kind.
  Ref<RenderTexture> Alike() const { return New<RenderTexture>(_width, _height, _depthBits, _format); }
  bool IsLike(const RenderTexture& other) const;
  /// A copy of the picture as a usual texture.
  Ref<Texture> ReadPixels();
  /// Copies another one's picture, stretched to this size; with its depth, if that and the size are alike.
  void Copy(RenderTexture& from);

  unsigned OnCard() override;
  /// For the drawing code: all that is drawn goes here from now on. What needs no depth is drawn faster without.
  void Bind(bool withDepth);
  /// Smooths the steps of its slanted edges: see `drawing/SmoothEdges.h`. Only where the processor draws is that fast.
  void SmoothEdges();
  /// The same with depth and so many samples a pixel, which smooths edges. Begins empty, and shows after `TakeSmooth`.
  void BindSmooth(int samples);
  void TakeSmooth();
  /// Frees the memory that smoothing takes, until it is wanted again.
  void DropSmooth();

 private:
  void Make();
  void MakeDepth();
  void Stretch(RenderTexture& from);

  const int _depthBits;
  const PixelFormat _format;
  unsigned _frames[2] = {};  // without and with depth
  unsigned _depth = 0;
  unsigned _smoothFrames[2] = {}, _smoothParts[3] = {};  // with many samples a pixel, and with one
  int _samples = 0;
};
