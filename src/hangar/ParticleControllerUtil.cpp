#include "hangar/ParticleControllerUtil.h"

#include "engine/type/Log.h"

bool ParticleControllerUtil::Play(const std::string&, int) { return NotBuilt("ParticleControllerUtil.Play"); }
