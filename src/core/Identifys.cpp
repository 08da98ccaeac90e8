#include "core/Identifys.h"

#include "core/crypto/EncryptUtils.h"
#include "engine/asset/Identifiers.h"
#include "engine/asset/StoredSettings.h"
#include "engine/text/Text.h"

// A script's function must not end after its script.
[[clang::no_destroy]] Func<std::string()> Identifys::GetDeviceId;
[[clang::no_destroy]] Action<std::string> Identifys::SetDeviceId;
std::string Identifys::_userId, Identifys::_deviceId, Identifys::_installId;

/// Fills an empty text from the stored settings.
static const std::string& Load(std::string& text, const char* key) {
  if (text.empty()) text = StoredSettings::Get(key, std::string());
  return text;
}
static void Store(const char* key, const std::string& text) {
  StoredSettings::Set(key, text);
  StoredSettings::Save();
}

std::string Identifys::UserId() { return Load(_userId, UserIdKey); }
void Identifys::SetUserId(const std::optional<std::string>& userId) {
  _userId = userId.value_or("");
  if (userId) return Store(UserIdKey, *userId);
  StoredSettings::Delete(UserIdKey);
  StoredSettings::Save();
}

std::string Identifys::DeviceId() {
  if (!Load(_deviceId, DeviceIdKey).empty()) return _deviceId;
  std::string id = GetDeviceId ? GetDeviceId() : "";
  // This id logs guests in: nothing that others on this machine can read, or find out, may lead to it.
  if (id.empty()) id = NewIdentifier();
  std::erase(id, '-');
  if (EqualsAnyCase(id, SpecialMd5)) return "";
  _deviceId = id;
  Store(DeviceIdKey, id);
  if (SetDeviceId) SetDeviceId(id);
  return id;
}

std::string Identifys::InstallId() {
  if (Load(_installId, InstallIdKey).empty()) {
    _installId = NewIdentifier();
    Store(InstallIdKey, _installId);
  }
  return _installId;
}
std::string Identifys::Anonymous(const std::string& id) { return EncryptUtils::Sha1("anonymous " + id); }
