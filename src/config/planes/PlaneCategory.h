#pragma once

/// The classes of planes, the best one last.
enum class PlaneCategory { None = 0, B = 1, A = 2, S = 3, X = 4 };
