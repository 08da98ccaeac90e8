#pragma once
#include <vector>

#include "engine/render/Mesh.h"

/// Each height becomes the mean of the `around` points on each side of it, except at shores. The side is a power of
/// two; the heights repeat.
std::vector<float> Smooth(const std::vector<float>& heights, int side, int around);

/// Makes meshes from a square of heights that repeats. Triangles are large where the ground is even; neighbours fit
/// together. The side is a power of two.
class HeightMesh {
 public:
  /// Row by row; `step` is the distance between two of them. Errors count `care` times on levelled ground, where
  /// something stands. Shores keep their outline: exactly, unless `care` is 1.
  HeightMesh(std::vector<float> heights, int side, float step, float care = 1);

  /// Meshes of `count` x `count` square tiles, row by row, each about its own middle. They keep within `error` of the
  /// heights. What lies below `floor` is left out. Aprons hang from their edges, which close the gaps to tiles of
  /// another make.
  std::vector<Ref<Mesh>> Tiles(int count, float error, float floor) const;

  float At(int x, int z) const { return _heights[Index(x, z)]; }

 private:
  size_t Index(int x, int z) const { return static_cast<size_t>(z & (_side - 1)) * _side + (x & (_side - 1)); }
  void MeasureErrors();
  float CareAt(int x, int z) const;
  float ErrorAt(int x, int z, int dx, int dz) const;

  std::vector<float> _heights;
  int _side;
  float _step, _care;
  std::vector<float> _errors;  // how far off the ground would be without this point
};
