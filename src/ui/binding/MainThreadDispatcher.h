#pragma once
#include <functional>

namespace UIBinding {

/// Brings what changes widgets to the main thread, since a value may be set on any.
class MainThreadDispatcher {
 public:
  static bool IsMainThread();
  /// Runs the call at once on the main thread. From any other it runs in the next frame, and what it throws is logged.
  static void DispatchToMainThread(std::function<void()> call);
};

}  // namespace UIBinding
