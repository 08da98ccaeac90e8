#include "engine/render/effects/Emitter.h"
