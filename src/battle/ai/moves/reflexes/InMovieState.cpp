/*
 * Passes on whether a movie is playing; the entity goes unused.
 */
#include "battle/ai/moves/reflexes/InMovieState.h"

#include "battle/flow/BattleManager.h"

bool InMovieState::AIExcute(AIEntity&) { return BattleManager::IsMoviePlaying(); }
