/*
 * Runs a call directly on the main thread and posts it there from others.
 */
#include "ui/binding/MainThreadDispatcher.h"

#include "engine/net/Threads.h"

namespace UIBinding {

// Static initialisation must run on the main thread for this.
static const std::thread::id mainThread = std::this_thread::get_id();

bool MainThreadDispatcher::IsMainThread() { return std::this_thread::get_id() == mainThread; }

void MainThreadDispatcher::DispatchToMainThread(std::function<void()> call) {
  if (!IsMainThread()) return PostToMain(std::move(call));
  call();
}

}  // namespace UIBinding
