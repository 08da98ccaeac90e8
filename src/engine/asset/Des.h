#pragma once
#include <string>
#include <string_view>

/// The cipher of bundles and of the game server: DES-CBC with PKCS#7 padding. The key text's first 8 bytes, filled up
/// with "0", are both the key and the first block (IV); other characters than ASCII throw ArgumentError.
namespace Des {
std::string Encipher(std::string_view plain, std::string_view keyText);
/// With a first block that differs from the key. Both are 8 bytes, else ArgumentError.
std::string Encipher(std::string_view plain, std::string_view key, std::string_view first);
/// Throws FormatError when the key is another one or the bytes are damaged.
std::string Decipher(std::string_view enciphered, std::string_view keyText);
std::string Decipher(std::string_view enciphered, std::string_view key, std::string_view first);
}  // namespace Des
