/*
 * Puts an occlusion query around what is drawn between `Begin` and `End`, and reads its answer one
 * frame later.
 */
#include "engine/render/drawing/Sight.h"

#include "engine/object/Clock.h"
#include "engine/render/drawing/Card.h"

Sight::~Sight() {
  if (_query && HasCard()) glDeleteQueries(1, &_query);
}

void Sight::Begin() {
  if (!_query) glGenQueries(1, &_query);
  glBeginQuery(GL_ANY_SAMPLES_PASSED_CONSERVATIVE, _query);
  _frame = Clock::FrameCount();
}

void Sight::End() { glEndQuery(GL_ANY_SAMPLES_PASSED_CONSERVATIVE); }

bool Sight::Shows() const {
  if (_frame < 0 || _frame + 1 != Clock::FrameCount()) return true;
  GLuint isKnown, shows = GL_TRUE;
  glGetQueryObjectuiv(_query, GL_QUERY_RESULT_AVAILABLE, &isKnown);
  // Asking for a result that is not there yet would make the processor wait for the card.
  if (isKnown) glGetQueryObjectuiv(_query, GL_QUERY_RESULT, &shows);
  return shows;
}
