/*
 * Holds the error of a result and the functions that wait for it, runs them when Finish is called,
 * and logs an error that nobody asked about.
 */
#include "engine/object/Promise.h"

namespace detail {

Outcome::~Outcome() {
  if (!_failure || _heard) return;
  try {
    std::rethrow_exception(_failure);
  } catch (...) {
    Log::CurrentException("Nobody waited for a result that failed");
  }
}

void Outcome::Attach(std::function<void(Outcome&)> f) {
  _heard = true;
  // While Finish works through the list, Done is set but the list isn't empty, so f queues behind
  // the rest.
  if (Done && _attached.empty()) {
    f(*this);
  } else {
    _attached.push_back(std::move(f));
  }
}

void Outcome::Finish(std::exception_ptr failure) {
  const Ref<Outcome> kept = this;
  _failure = std::move(failure);
  Done = true;
  // By index: the functions that run may attach more, which come after the rest.
  for (size_t i = 0; i < _attached.size(); i++) std::exchange(_attached[i], {})(*this);
  _attached.clear();
}

void Outcome::Check() {
  _heard = true;
  if (_failure) std::rethrow_exception(_failure);
  if (!Done) throw Error("A result was asked for that has not arrived yet.");
}

}  // namespace detail
