#include "battle/flow/Camp.h"

bool CampHelper::IsTeammate(Camp campA, Camp campB) { return campA != Camp::Null && campA == campB; }
