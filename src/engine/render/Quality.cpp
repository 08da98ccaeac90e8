#include "engine/render/Quality.h"

static constexpr struct {
  std::string_view Name;
  int Smoothness, ShadowSize;
  bool HasSoftShadows;
  int Anisotropy;
} levels[] = {{"Plain", 0, 0, false, 1},     {"Lean", 0, 0, false, 1},   {"Modest", 0, 512, false, 1},
              {"Medium", 0, 1024, false, 2}, {"Good", 2, 1024, true, 4}, {"High", 4, 1024, true, 8},
              {"Finest", 4, 2048, true, 16}};
static int level = 5;

void Quality::SetLevel(int index) { level = std::clamp(index, 0, static_cast<int>(std::size(levels)) - 1); }
int Quality::Level() { return level; }
std::string_view Quality::LevelName() { return levels[level].Name; }
int Quality::Smoothness() { return levels[level].Smoothness; }
int Quality::ShadowSize() { return levels[level].ShadowSize; }
bool Quality::HasSoftShadows() { return levels[level].HasSoftShadows; }
int Quality::Anisotropy() { return levels[level].Anisotropy; }
