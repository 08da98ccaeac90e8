#include "battle/flow/BattleContext.h"

#include "app/scenes/GameEnv.h"

TerrainName BattleContext::TerrainName() { return Tarn::GameEnv::Inst()->GetDebugTerrain(terrainName); }
void BattleContext::SetTerrainName(::TerrainName terrain) { terrainName = terrain; }
