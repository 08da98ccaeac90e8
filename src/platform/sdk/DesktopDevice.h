#pragma once
#include "platform/sdk/Device.h"

/// A desktop: the game shows its own dialogs there, and keeps its own settings.
class DesktopDevice : public Device {
 public:
  std::string Language() const override { return "en"; }
  std::string Country() const override { return "US"; }
  std::string WifiName() const override { return ""; }
  bool IsDebugged() const override { return false; }

  void ShowDialog(const std::string&, const std::string&, const std::string&, const std::string&, bool,
                  std::function<void(int)>) override {}
  void ShowToast(const std::string&) override {}

  Value MetaData(const std::string&) const override { return {}; }
  Value Preference(const std::string&) const override { return {}; }

  Dictionary Describe() const override;
};
