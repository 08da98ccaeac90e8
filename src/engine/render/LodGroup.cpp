#include "engine/render/LodGroup.h"

void LodGroup::RecomputeBounds() { NotBuilt("LodGroup.RecomputeBounds"); }
