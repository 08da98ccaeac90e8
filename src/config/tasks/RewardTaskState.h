#pragma once

namespace Tarn {

/// How far the player is with a task.
enum class RewardTaskState { Unfinish = 0, CanReceive = 1, Received = 2 };

}  // namespace Tarn
