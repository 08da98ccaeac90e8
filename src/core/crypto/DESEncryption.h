#pragma once
#include <string>
#include <string_view>

/// Enciphers texts for the game server, as hexadecimal digits. For bytes, see `Des`.
class DESEncryption {
 public:
  /// An empty text stays empty.
  static std::string Encrypt(std::string_view text, std::string_view key);
  /// Throws FormatError when the key is another one or the text is damaged.
  static std::string Decrypt(std::string_view digits, std::string_view key);
};
