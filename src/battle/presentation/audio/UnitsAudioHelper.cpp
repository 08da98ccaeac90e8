#include "battle/presentation/audio/UnitsAudioHelper.h"

#include "engine/type/Log.h"

void UnitsAudioHelper::LoadAudioConfigData() { NotBuilt("UnitsAudioHelper.LoadAudioConfigData"); }
void UnitsAudioHelper::PlayeUIClip(const std::string&) { NotBuilt("UnitsAudioHelper.PlayeUIClip"); }
