#include "engine/render/Quality.h"

static constexpr struct {
  std::string_view Name;
  int Smoothness, ShadowSize;
  bool HasSoftShadows;
  int Anisotropy;
  float WorldShare;
} levels[] = {{"Plain", 0, 0, false, 1, 0.5f},  {"Lean", 0, 0, false, 1, 0.55f}, {"Modest", 0, 512, false, 1, 0.8f},
              {"Medium", 0, 1024, false, 1, 1}, {"Good", 2, 1024, true, 4, 1},   {"High", 4, 1024, true, 8, 1},
              {"Finest", 4, 2048, true, 16, 1}};
static int level = 5;

void Quality::SetLevel(int index) { level = std::clamp(index, 0, static_cast<int>(std::size(levels)) - 1); }
int Quality::Level() { return level; }
std::string_view Quality::LevelName() { return levels[level].Name; }
int Quality::Smoothness() { return levels[level].Smoothness; }
int Quality::ShadowSize() { return levels[level].ShadowSize; }
bool Quality::HasSoftShadows() { return levels[level].HasSoftShadows; }
int Quality::Anisotropy() { return levels[level].Anisotropy; }
float Quality::WorldShare() { return levels[level].WorldShare; }
