#pragma once

/// How a battle ended for the player.
enum class GameResult { None = 0, Win = 1, Lose = 2, Planish = 3 /* a draw */ };
