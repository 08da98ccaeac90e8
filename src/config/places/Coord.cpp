/*
 * Writes a place's position and angle as one text.
 */
#include "config/places/Coord.h"

#include "engine/text/Text.h"

std::string Coord::ToString() const { return Format("[BirthPoint: position={0}, angle={1}]", Position, Angle); }
