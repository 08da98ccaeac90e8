#include "battle/presentation/environment/HeightMesh.h"

#include <glm/geometric.hpp>

// The square is halved into right-angled triangles, again and again. A triangle is split at the middle of its longest
// side, together with the one beyond that side: so no point lies on the edge of another triangle.

std::vector<float> Smooth(const std::vector<float>& heights, int side, int around) {
  std::vector<float> smooth = heights;
  const auto wrap = [=](int at) { return at & (side - 1); };
  for (const bool isUpright : {false, true}) {  // rows, then columns
    const std::vector<float> before = smooth;
    const auto index = [&](int line, int at) { return isUpright ? wrap(at) * side + line : line * side + wrap(at); };
    for (int line = 0; line < side; line++) {
      float sum = 0;
      for (int at = -around; at <= around; at++) sum += before[index(line, at)];
      for (int at = 0; at < side; at++) {
        smooth[index(line, at)] = sum / static_cast<float>(2 * around + 1);
        sum += before[index(line, at + around + 1)] - before[index(line, at - around)];
      }
    }
  }
  for (size_t i = 0; i < heights.size(); i++) {
    const float inland = std::clamp(heights[i] / 20, 0.0f, 1.0f);
    smooth[i] = heights[i] + (smooth[i] - heights[i]) * inland;
    smooth[i] = std::max(smooth[i], std::min(heights[i], 5.0f));  // no land goes under
  }
  return smooth;
}

HeightMesh::HeightMesh(std::vector<float> heights, int side, float step, float care)
    : _heights(std::move(heights)), _side(side), _step(step), _care(care) {
  MeasureErrors();
}

/// How many times an error counts here.
float HeightMesh::CareAt(int x, int z) const {
  constexpr float kShore = 8;  // it moves the water's edge, which would run in steps
  if (_care == 1) return 1;
  const float here = At(x, z);
  bool isLevel = here > 0, isShore = false;
  for (const float there : {At(x - 1, z), At(x + 1, z), At(x, z - 1), At(x, z + 1)}) {
    isLevel &= std::abs(there - here) < 0.05f;
    isShore |= (there > 0) != (here > 0);
  }
  return isLevel ? _care : isShore ? kShore : 1;
}

/// How far off the ground would be if it were straight between the two neighbours in this direction.
float HeightMesh::ErrorAt(int x, int z, int dx, int dz) const {
  const float here = At(x, z), between = (At(x - dx, z - dz) + At(x + dx, z + dz)) / 2;
  const float error = std::abs(here - between) * CareAt(x, z);
  if ((here > 0) == (between > 0)) return error;
  constexpr float kShore = 0.4f;  // land or water would be missing, as far as the next point
  return std::max(error, static_cast<float>(std::max(std::abs(dx), std::abs(dz))) * _step * kShore);
}

void HeightMesh::MeasureErrors() {
  _errors.assign(_heights.size(), 0);
  const auto cover = [&](float& error, int x, int z, int dx, int dz) {
    for (const int turn : {-1, 1}) {
      error =
          std::max({error, _errors[Index(x + turn * dx, z + turn * dz)], _errors[Index(x - turn * dz, z + turn * dx)]});
    }
  };
  for (int half = 1; half < _side; half *= 2) {
    // In the middle of straight sides; they need the middles of the smaller squares beside them.
    for (int z = 0; z < _side; z += half) {
      for (int x = z / half % 2 ? 0 : half; x < _side; x += 2 * half) {
        float& error = _errors[Index(x, z)];
        error = z / half % 2 ? ErrorAt(x, z, 0, half) : ErrorAt(x, z, half, 0);
        if (half > 1) cover(error, x, z, half / 2, half / 2);
      }
    }
    // In the middle of squares, whose diagonal leads to the middle of the next larger one.
    for (int z = half; z < _side; z += 2 * half) {
      for (int x = half; x < _side; x += 2 * half) {
        float& error = _errors[Index(x, z)];
        const bool isRising = x / half % 4 == z / half % 4;
        error = ErrorAt(x, z, half, isRising ? half : -half);
        cover(error, x, z, half, 0);
      }
    }
  }
}

namespace {

struct Point {
  int X, Z;
  Point operator+(Point other) const { return {X + other.X, Z + other.Z}; }
  Point Half() const { return {X / 2, Z / 2}; }
};

}  // namespace

std::vector<Ref<Mesh>> HeightMesh::Tiles(int count, float error, float floor) const {
  const int width = _side / count, row = width + 1;
  std::vector<Ref<Mesh>> tiles;
  std::vector<std::vector<int>> known(count * count, std::vector<int>(row * row, -1));
  for (int i = 0; i < count * count; i++) tiles.push_back(New<Mesh>());

  const auto vertex = [&](int tile, Point at) {
    const Point from{tile % count * width, tile / count * width};
    int& index = known[tile][(at.Z - from.Z) * row + at.X - from.X];
    auto& vertices = tiles[tile]->Vertices;
    if (index < 0) {
      index = static_cast<int>(vertices.size());
      const glm::vec2 middle(from.X + width / 2.0f, from.Z + width / 2.0f);
      vertices.push_back({.Position = {(at.X - middle.x) * _step, At(at.X, at.Z), (at.Z - middle.y) * _step},
                          .Color = {},
                          .TexCoord = (glm::vec2(at.X, at.Z)) / static_cast<float>(_side),
                          .Normal = glm::normalize(glm::vec3(At(at.X - 1, at.Z) - At(at.X + 1, at.Z), 2 * _step,
                                                             At(at.X, at.Z - 1) - At(at.X, at.Z + 1)))});
    }
    return static_cast<uint32_t>(index);
  };
  // An apron below the side from a to b, when it lies on the tile's edge.
  const auto addApron = [&](int tile, Point a, Point b) {
    const bool isEdge = (a.X == b.X && a.X % width == 0) || (a.Z == b.Z && a.Z % width == 0);
    if (!isEdge) return;
    auto& mesh = *tiles[tile];
    const uint32_t top[] = {vertex(tile, a), vertex(tile, b)};
    const auto low = static_cast<uint32_t>(mesh.Vertices.size());
    for (const uint32_t above : top) {
      mesh.Vertices.push_back(mesh.Vertices[above]);
      mesh.Vertices.back().Position.y -= 20 + 8 * error;
    }
    mesh.Indices.insert(mesh.Indices.end(), {top[1], top[0], low, low, low + 1, top[1]});
  };
  // The longest side leads from a to b; the corners run clockwise, seen from above.
  const auto add = [&](auto& self, Point a, Point b, Point c) -> void {
    const Point middle = (a + b).Half();
    const int shortSide = std::max(std::abs(a.X - c.X), std::abs(a.Z - c.Z));
    const bool isDiagonal = a.X != b.X && a.Z != b.Z;
    const bool canSplit = std::abs(a.X - b.X) + std::abs(a.Z - b.Z) > (isDiagonal ? 2 : 1);
    const bool isInTile = isDiagonal && shortSide <= width;
    if ((canSplit && _errors[Index(middle.X, middle.Z)] > error) || (!isInTile && isDiagonal) ||
        (!isDiagonal && std::abs(a.X - b.X) + std::abs(a.Z - b.Z) > width)) {
      self(self, c, a, middle);
      self(self, b, c, middle);
      return;
    }
    if (std::max({At(a.X, a.Z), At(b.X, b.Z), At(c.X, c.Z)}) < floor) return;
    const Point sum = a + b + c;
    const int tile = std::min(sum.Z / 3 / width, count - 1) * count + std::min(sum.X / 3 / width, count - 1);
    const uint32_t corners[] = {vertex(tile, a), vertex(tile, b), vertex(tile, c)};
    tiles[tile]->Indices.insert(tiles[tile]->Indices.end(), std::begin(corners), std::end(corners));
    addApron(tile, a, b);
    addApron(tile, b, c);
    addApron(tile, c, a);
  };
  add(add, {_side, _side}, {0, 0}, {0, _side});
  add(add, {0, 0}, {_side, _side}, {_side, 0});
  return tiles;
}
