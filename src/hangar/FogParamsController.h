#pragma once
#include "battle/presentation/environment/FogParam.h"
#include "core/MonoSingleton.h"

class GlobalFogControl;

/// The hangar's air: one for the planes, one for the chests.
class FogParamsController : public MonoSingleton<FogParamsController> {
 public:
  FogParam JK, Chest;
  Ref<::GlobalFogControl> GlobalFogControl;

  void SetJK();
  void SetChest();

 private:
  void Show(const FogParam& air);
};
