#include "core/components/DontDestroy.h"

#include "engine/object/Scene.h"

void DontDestroy::Awake() { KeepAcrossScenes(&Owner()); }
