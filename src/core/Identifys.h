#pragma once
#include <optional>
#include <string>

#include "engine/type/Func.h"

/// Who plays, and on which device. The ids of account, device and installation outlast the program.
class Identifys {
 public:
  // The names in the stored settings.
  static constexpr const char* UserIdKey = "UserId";
  static constexpr const char* DeviceIdKey = "DeviceId";
  static constexpr const char* InstallIdKey = "InstallId";
  /// What devices without an identifier of their own all give: it identifies nobody.
  static constexpr const char* SpecialMd5 = "cd9e459ea708a948d5c2f5a6ca8838cf";

  /// The id of the account that is logged in; empty when there is none.
  static std::string UserId();
  /// None: nobody is logged in any more.
  static void SetUserId(const std::optional<std::string>& userId);
  /// Empty when the device has none.
  static std::string DeviceId();
  static std::string InstallId();
  /// What others may hear of an id: it always stays the same, logs nobody in and leads nowhere back.
  static std::string Anonymous(const std::string& id);

  /// Asked for the device's identifier before a random one is made.
  static Func<std::string()> GetDeviceId;
  /// Told when a new device has got its identifier.
  static Action<std::string> SetDeviceId;

 private:
  static std::string _userId, _deviceId, _installId;
};
