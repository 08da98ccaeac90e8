#pragma once
#include <vector>

#include "server/calls/ChestRewardResponseItem.h"

/// Reports what an activity has given and shows it, if the player still looks at the hub of the activities.
void ShowActivityReward(const std::vector<ChestRewardResponseItem>& rewards);
