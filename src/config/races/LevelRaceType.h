#pragma once

/// The classes of planes that have a level race.
enum class LevelRaceType { B = 0, A = 1, S = 2, X = 3, Length = 4 };
