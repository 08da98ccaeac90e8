#include "battle/presentation/environment/GlobalFogControl.h"

#include "engine/render/shading/ShaderValues.h"

static void SetFog(bool on) {
  GlobalKeyword("FOG_ON", on);
  GlobalKeyword("FOG_OFF", !on);
}
void GlobalFogControl::EnableFog() { SetFog(true); }
void GlobalFogControl::DisableFog() { SetFog(false); }
