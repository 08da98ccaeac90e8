#pragma once

/// Why the picture shakes.
enum class ShakeType { ShootByMissile = 0, ShootByCannon = 1, ShakeBySonicBoom = 2 };
