#pragma once
#include "engine/type/Value.h"

namespace TarnGUI {

// What the buttons beside a number or a choice do. Their parameter is the step.

/// 0 when there is none.
int StepOf(const List& parameters);
/// Behind an end it begins anew at the other one.
int StepAround(int value, const List& parameters, int first, int last);

}  // namespace TarnGUI
