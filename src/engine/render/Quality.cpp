#include "engine/render/Quality.h"

static constexpr std::string_view levels[] = {"Plain", "Lean", "Modest", "Medium", "Good", "High", "Finest"};
static int level = 5;

void Quality::SetLevel(int index) { level = std::clamp(index, 0, static_cast<int>(std::size(levels)) - 1); }
int Quality::Level() { return level; }
std::string_view Quality::LevelName() { return levels[level]; }
