#pragma once
#include <string>

#include "engine/asset/Asset.h"
#include "engine/object/SceneObject.h"

/// What the store's own service needs to know of the game. Secrets have no place in a program that players hold.
class SDKParams : public Asset {
 public:
  std::string WXId, ChannelSdkKey, ChannelSdkSecret, ChannelSdkPrivateKey, ChannelSdkOauthLoginServer;
};

/// Starts the services of store and device, once, as soon as there is content.
class SDKInit : public Component {
 public:
  void Start() override;

 private:
  static bool _inited;
};

/// Starts the reports of errors.
class CrashReportInit : public Component {
 public:
  std::string AppId = "900034721";

  void Start() override;
};
