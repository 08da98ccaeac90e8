#pragma once
#include "engine/object/Component.h"

class RealtimeParams;

/// Decides how often this client tells how its units are: the slower the connection, the more often.
class RealtimeSettings : public Component {
 public:
  int SendRateOnSerialize = 10;  // states a second

  void Awake() override;
  /// The rate that is enough for this ping, which is in milliseconds.
  static int GetSendRateOnSerialize(int ping, const RealtimeParams& params);
  /// Sets a fixed rate, which no longer follows the connection.
  void SetSendRateOnSerialize(int rate);
  void UpdateRealtimeParam() const;
  /// Adjusts the rate to the ping, once a second.
  void CheckNetworkHealth();

 private:
  bool _autoAdjust = true;
  Ref<RealtimeParams> _realtimeParams;
};
