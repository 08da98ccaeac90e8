#pragma once
#include <string_view>

#include "engine/type/Log.h"

/// Logs what `f` throws, so that whatever follows runs anyway.
template <class F>
void Guarded(std::string_view what, F f) {
  try {
    f();
  } catch (...) {
    Log::CurrentException(what);
  }
}
