#include "engine/render/effects/SpriteRenderer.h"
