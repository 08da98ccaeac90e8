#include "battle/presentation/environment/QualityController.h"

#include "engine/type/Log.h"

void QualityController::SetQualityLevel(int) { NotBuilt("QualityController.SetQualityLevel"); }
