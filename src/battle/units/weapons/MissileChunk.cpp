#include "battle/units/weapons/MissileChunk.h"

void MissileChunk::Init(const Ref<SceneObject>&) { NotBuilt("MissileChunk.Init"); }
void MissileChunk::DelayDestroy(float) { NotBuilt("MissileChunk.DelayDestroy"); }
