#include "core/components/KeepRotation.h"

#include "engine/object/Maths.h"

void KeepRotation::Awake() { rot = Euler(Rotation); }
void KeepRotation::Update() { Owner().SetRotation(rot); }
