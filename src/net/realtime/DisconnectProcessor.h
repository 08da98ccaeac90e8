#pragma once
#include <string>

#include "engine/object/Component.h"

/// Brings a player who drops out of an online battle back into it: tries a few times, asks him, and tries again. All of
/// it goes by real time, since the battle stands still meanwhile.
class DisconnectProcessor : public Component {
 public:
  static inline float ReconnectInterval = 2;  // seconds between two attempts

  // ---- to be read only
  bool ReconnectFailedAndOver = false;  // the player is on his way to the login
  bool Reconnecting = false;
  int ReconnectCount = 0, MaxReconnectCount = 0;  // attempts, of so many before he is asked

  void Awake() override;
  void Start() override;
  void Update() override;

  void StartRecoonect();
  void StopReconnect();
  /// One attempt.
  void Reconnect();
  /// All attempts have failed: the battle is given up, and the player logs in anew.
  Routine BackToLevel1();

  // ---- the room's notices
  void OnLeftRoomEvent();
  void OnJoinedRoomEvent();
  void OnRealtimeJoinRoomFailedEvent(int code, std::string message);

 private:
  Routine WatchStart();
  void Reset();
  void Ask();
  void Retry();
  void Unsubscribe();

  int _firstReconnectTime = 3, _secondReconnectTime = 1;
  double _lastReconnectTime = 0;
  bool _canReconnect = false;
  Period _listening;
};
