/*
 * Writes the attribute shares as JSON for text output.
 */
#include "config/races/LevelRaceDiff.h"

#include "engine/asset/Json.h"
#include "engine/text/Text.h"

std::string LevelRaceDiff::ToString() const { return Format("[LevelRaceDiff: Attr={0}]", Json::Write(ToValue(Attr))); }
