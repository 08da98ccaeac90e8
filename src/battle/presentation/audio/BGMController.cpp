#include "battle/presentation/audio/BGMController.h"

#include "engine/type/Log.h"

void BGMController::PlayLoginMenuMusic() { NotBuilt("BGMController.PlayLoginMenuMusic"); }
void BGMController::PlayMainMenuMusic() { NotBuilt("BGMController.PlayMainMenuMusic"); }
void BGMController::PlayAirportMusic() { NotBuilt("BGMController.PlayAirportMusic"); }
void BGMController::PlayInGameMusic() { NotBuilt("BGMController.PlayInGameMusic"); }
void BGMController::FadeOut() { NotBuilt("BGMController.FadeOut"); }
