#include "battle/presentation/camera/SecondCameraUtil.h"

void SecondCameraUtil::Init(const Ref<SceneObject>&, const Ref<SceneObject>&) { NotBuilt("SecondCameraUtil.Init"); }
