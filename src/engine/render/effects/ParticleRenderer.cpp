#include "engine/render/effects/ParticleRenderer.h"
