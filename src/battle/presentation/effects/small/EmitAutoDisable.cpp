#include "battle/presentation/effects/small/EmitAutoDisable.h"

void EmitAutoDisable::End() { Owner().SetActive(false); }
