#pragma once
#include <string>

#include "engine/object/Component.h"

class RealtimeParams;

/// Finds the nearest server of online battles, soon after the start.
class PingTester : public Component {
 public:
  bool AutoPing = true;

  void Awake() override;
  void Start() override;
  /// Takes this one, whoever is nearer.
  void SetBestAddress(const std::string& address);

 private:
  Routine PingSoon() const;

  Ref<RealtimeParams> _params;
};
