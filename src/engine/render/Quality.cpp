#include "engine/render/Quality.h"

static constexpr struct {
  std::string_view Name;
  int Smoothness;
} levels[] = {{"Plain", 0}, {"Lean", 0}, {"Modest", 0}, {"Medium", 0}, {"Good", 2}, {"High", 4}, {"Finest", 4}};
static int level = 5;

void Quality::SetLevel(int index) { level = std::clamp(index, 0, static_cast<int>(std::size(levels)) - 1); }
int Quality::Level() { return level; }
std::string_view Quality::LevelName() { return levels[level].Name; }
int Quality::Smoothness() { return levels[level].Smoothness; }
