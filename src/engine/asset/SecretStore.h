#pragma once
#include <string>

/// Like StoredSettings, for texts that nobody else may read: tokens, passwords, remembered logins. Its file is
/// enciphered with a key that only this user's account can open. Any thread may use it.
class SecretStore {
 public:
  static bool Has(const std::string& name);
  static std::string Get(const std::string& name, std::string otherwise = {});
  static void Set(const std::string& name, std::string value);
  static void Delete(const std::string& name);
  static void DeleteAll();
  static bool Save();
};
