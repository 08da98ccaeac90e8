#include "engine/render/effects/LineRenderer.h"
