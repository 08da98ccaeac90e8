#pragma once
#include <memory>

#include "platform/sdk/Analytics.h"

/// Writes what players do into "analytics.log" in the writable folder, one JSON object a line. Each run begins it
/// anew.
class DesktopAnalytics : public Analytics {
 protected:
  void Send(const Dictionary& message) override;

 private:
  struct Lines;
  std::shared_ptr<Lines> _lines;  // the writing thread has them, too
};
