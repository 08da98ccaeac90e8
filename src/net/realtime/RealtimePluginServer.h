#pragma once
#include "core/MonoSingleton.h"

/// Stands in for the room's server while the player fights alone: starts his battle, and answers what an offline battle
/// needs answered.
class RealtimePluginServer : public MonoSingleton<RealtimePluginServer> {
 public:
  /// What the player's client has raised.
  void RaiseEvent(uint8_t eventCode, const Value& eventContent);
  /// Has the room start its battle.
  void StartLoadBattlefield();
  /// False online, and when nobody listens.
  bool BroadcastEventToAll(uint8_t evCode, const Value& content);
  void JoinedRoomEvent();

 protected:
  void Construct() override;

 private:
  Routine StartLater();

  TaskHandle _start;
};
