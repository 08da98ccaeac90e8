#include "core/crypto/DESEncryption.h"

#include <charconv>

#include "core/data/Extensions.h"
#include "engine/asset/Des.h"
#include "engine/type/Error.h"

std::string DESEncryption::Encrypt(std::string_view text, std::string_view key) {
  return text.empty() ? "" : ToHexString(Des::Encipher(text, key));
}

std::string DESEncryption::Decrypt(std::string_view digits, std::string_view key) {
  if (digits.empty()) return "";
  std::string bytes(digits.size() / 2, '\0');
  for (size_t i = 0; i < bytes.size(); i++) {
    unsigned char byte;
    const char* const pair = &digits[2 * i];
    if (std::from_chars(pair, pair + 2, byte, 16).ptr != pair + 2) {
      throw FormatError("\"" + std::string(pair, 2) + "\" stands in an enciphered text and is no hexadecimal number.");
    }
    bytes[i] = static_cast<char>(byte);
  }
  return Des::Decipher(bytes, key);
}
