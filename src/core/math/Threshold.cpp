/*
 * Writes a range as text, its lower end first.
 */
#include "core/math/Threshold.h"

#include "engine/text/Text.h"

std::string Threshold::ToString() const { return Format("({0:F4},{1:F4})", Min, Max); }
