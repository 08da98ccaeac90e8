#include "ui/social/teams/Steps.h"

namespace TarnGUI {

int StepOf(const List& parameters) { return parameters.empty() ? 0 : parameters[0].To(0); }

int StepAround(int value, const List& parameters, int first, int last) {
  const int next = value + StepOf(parameters);
  return next < first ? last : next > last ? first : next;
}

}  // namespace TarnGUI
