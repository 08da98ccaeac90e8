#pragma once
#include "engine/asset/Asset.h"
#include "engine/object/SceneObject.h"

/// The connection for messages.
class AV : public Component {
 public:
  static bool Connected();
  /// Logs a player in, unless somebody is.
  static void CreatClient(int id);
  static void Logout();
  /// Messages would only disturb there.
  static bool LogoutWhenBattle();
  static void UpdateAVSetting(const Dictionary& reply);
};

/// Where the messages' servers are, and how to deal with them.
class AVParams : public Asset {
 public:
  float ConnectTimeout = 10;  // seconds
  bool LogoutWhenBattle = true;
};
