#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

/// Runs actions after some seconds of real time. They go with the scene in which the first of them was asked for.
class RealTimeInvoker : public Component {
 public:
  static void InvokeDelay(Action<> action, float delay);

  void Update() override;

 private:
  struct InvokerInfo {
    Action<> action;
    double invokeTime;
  };

  static Weak<RealTimeInvoker> mInst;
  std::vector<InvokerInfo> infoList;
};
