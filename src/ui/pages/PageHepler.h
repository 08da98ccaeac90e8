#pragma once
#include "server/JsonRPCResult.h"

namespace TarnGUI {

/// What many pages do alike.
class PageHepler {
 public:
  /// Covers the hangar's pages while the player has to wait; elsewhere nothing.
  static void SetInputEnabled(bool enabled);
  static void ShowDisconnectPage();
  /// Offers to send the call again.
  static void ShowDisconnectPage(const JsonRPCParam& rpcParam, Action<JsonRPCParam, JsonRPCResult> callback);
};

}  // namespace TarnGUI
