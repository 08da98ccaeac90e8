#include "core/RealTimeInvoker.h"

#include "engine/object/Clock.h"

Weak<RealTimeInvoker> RealTimeInvoker::mInst;

void RealTimeInvoker::InvokeDelay(Action<> action, float delay) {
  if (!mInst) mInst = &SceneObject::Create("_RealTimeInvoker")->Add<RealTimeInvoker>();
  if (action) mInst->infoList.push_back({std::move(action), Clock::Real() + std::max(delay, 0.0f)});
}

void RealTimeInvoker::Update() {
  const auto isWaiting = [now = Clock::Real()](const InvokerInfo& info) { return now < info.invokeTime; };
  const auto firstDue = std::ranges::stable_partition(infoList, isWaiting).begin();
  const std::vector<InvokerInfo> due(firstDue, infoList.end());
  infoList.erase(firstDue, infoList.end());  // before they run: one that fails must not run again
  for (const InvokerInfo& info : due) {
    try {
      info.action();
    } catch (...) {
      Log::CurrentException("An action of the RealTimeInvoker failed");
    }
  }
}
