#pragma once
#include "engine/object/Component.h"

class RealtimeParams;

/// Decides how often this client tells how its units are: the slower the connection, the more often.
class RealtimeSettings : public Component {
 public:
  int SendRateOnSerialize = 10;  // states a second

  void Awake() override;
  /// Up to which ping, in milliseconds, which rate is enough.
  static int GetSendRateOnSerialize(int ping, const RealtimeParams& params);
  /// Once and for all.
  void SetSendRateOnSerialize(int rate);
  void UpdateRealtimeParam() const;
  /// Every second.
  void CheckNetworkHealth();

 private:
  bool _autoAdjust = true;
  Ref<RealtimeParams> _realtimeParams;
};
