#include "battle/presentation/environment/QualityController.h"

#include "battle/presentation/environment/CloudController_Debug.h"
#include "battle/presentation/environment/GlobalFogControl.h"
#include "engine/render/Quality.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"

QualityLevel QualityController::QualityLevel = ::QualityLevel::High;

void QualityController::SetQualityLevel(int level) { SetQualityLevel(static_cast<::QualityLevel>(level)); }
void QualityController::SetQualityLevel(::QualityLevel level) {
  Log::Info("SetQualityLevel : " + EnumName(level));
  QualityLevel = level;
  switch (level) {
    case ::QualityLevel::High:
      return High();
    case ::QualityLevel::Medium:
      return Medium();
    case ::QualityLevel::Low:
      return Low();
  }
}

// The engine's levels: smooth edges and soft shadows, hard shadows, none.
void QualityController::High() {
  Quality::SetLevel(4);
  CloudController_Debug::SetOptimizeFrame(3);
  GlobalFogControl::EnableFog();
}
void QualityController::Medium() {
  Quality::SetLevel(3);
  CloudController_Debug::SetOptimizeFrame(7);
  GlobalFogControl::EnableFog();
}
void QualityController::Low() {
  Quality::SetLevel(1);
  CloudController_Debug::SetOptimizeFrame(9);
  GlobalFogControl::DisableFog();
}

bool QualityController::FogEnable() { return QualityLevel != ::QualityLevel::Low; }
