#pragma once
#include "engine/object/Routine.h"
#include "platform/sdk/Channel.h"

/// No store has sold this game: the device is the player's account, and he pays at the till of the game's own servers.
class DesktopChannel : public Channel {
 public:
  std::string ChannelId() const override { return ""; }
  void Init() override;
  bool IsInitialised() const override { return _isInitialised; }

  void Login() override;
  bool IsLoggedIn() const override { return _isLoggedIn; }
  std::string UserId() const override;

  void Pay(const std::string& order) override;
  void Share(const std::string& picture) override;

  bool IsSupported(const std::string&) const override { return false; }
  void Call(const std::string&, const std::string&) override {}

 private:
  Routine AskTill(std::string address, std::string order);

  bool _isInitialised = false, _isLoggedIn = false;
};
