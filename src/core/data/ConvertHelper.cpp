#include "core/data/ConvertHelper.h"

#include <bitset>

#include "engine/type/Error.h"

std::string ConvertHelper::ByteArrayToBinString(std::string_view bytes) {
  std::string text;
  for (const unsigned char byte : bytes) text += std::bitset<8>(byte).to_string();
  return text;
}

std::string ConvertHelper::BinStringByteArray(std::string_view text) {
  std::string bytes;
  for (; text.size() >= 8; text.remove_prefix(8)) {
    const std::string digits(text.substr(0, 8));
    if (digits.find_first_not_of("01") != digits.npos) throw FormatError("\"" + digits + "\" is no binary number.");
    bytes += static_cast<char>(std::bitset<8>(digits).to_ulong());
  }
  return bytes;
}
