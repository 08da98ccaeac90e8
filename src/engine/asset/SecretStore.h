#pragma once
#include <string>
#include <string_view>

/// Like StoredSettings, for texts that nobody else may read: tokens, passwords, remembered logins. Its file is
/// enciphered with a key that only this user's account can open.
class SecretStore {
 public:
  static bool Has(std::string_view key);
  static std::string Get(std::string_view key, std::string otherwise = {});
  static void Set(std::string_view key, std::string value);
  static void Delete(std::string_view key);
  static void DeleteAll();
  static bool Save();
};
