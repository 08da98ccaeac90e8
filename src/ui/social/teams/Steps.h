#pragma once
#include "engine/type/Value.h"

namespace TarnGUI {

// What the buttons beside a number or a choice do. Their parameter is the step.

/// The step among the parameters; 0 when there is none.
int StepOf(const List& parameters);
/// Goes on by a step. After the last value comes the first one, and the reverse.
int StepAround(int value, const List& parameters, int first, int last);

}  // namespace TarnGUI
