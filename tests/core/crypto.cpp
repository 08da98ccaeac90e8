#include <doctest/doctest.h>

#include <fstream>

#include "core/crypto/DESEncryption.h"
#include "core/crypto/EncryptUtils.h"
#include "core/crypto/FileHashUtils.h"
#include "core/crypto/StringCompress.h"
#include "core/data/Extensions.h"
#include "engine/asset/Des.h"
#include "engine/type/Error.h"

TEST_CASE("texts are enciphered as hexadecimal digits") {
  CHECK(DESEncryption::Encrypt("12345678", "12345678") == "3D7595A98BFF809D5EEEA9668B47F4A5");
  CHECK(DESEncryption::Encrypt("", "key") == "");
  CHECK(DESEncryption::Decrypt("", "key") == "");

  const std::string digits = DESEncryption::Encrypt("Überflug", "key");
  CHECK(digits == DESEncryption::Encrypt("Überflug", "key000001"));
  CHECK(DESEncryption::Decrypt(digits + "7", "key") == "Überflug");
  CHECK_THROWS_AS(DESEncryption::Decrypt(digits, "other"), FormatError);
  CHECK_THROWS_AS(DESEncryption::Decrypt("G0" + digits, "key"), FormatError);
  CHECK_THROWS_AS(DESEncryption::Encrypt("text", "schlüssel"), ArgumentError);
}

TEST_CASE("bytes are enciphered with a key and a first block") {
  const std::string key = "\x13\x34\x57\x79\x9B\xBC\xDF\xF1", plain = "\x01\x23\x45\x67\x89\xAB\xCD\xEF";
  const std::string zeros(8, '\0');
  const std::string enciphered = Des::Encipher(plain, key, zeros);
  CHECK(ToHexString(enciphered).starts_with("85E813540F0AB405"));
  CHECK(enciphered.size() == 16);
  CHECK(Des::Decipher(enciphered, key, zeros) == plain);
  CHECK(Des::Encipher("", "key").size() == 8);
  CHECK_THROWS_AS(Des::Encipher(plain, "short", zeros), ArgumentError);
}

TEST_CASE("digests of texts and files") {
  CHECK(EncryptUtils::Md5("") == "d41d8cd98f00b204e9800998ecf8427e");
  CHECK(EncryptUtils::Md5("abc") == "900150983cd24fb0d6963f7d28e17f72");
  CHECK(EncryptUtils::Sha1("abc") == "A9993E364706816ABA3E25717850C26C9CD0D89D");

  const std::string path = std::filesystem::temp_directory_path() / ("digest." + std::to_string(getpid()));
  CHECK(FileHashUtils::MD5File(path) == "");
  std::ofstream(path) << "abc";
  CHECK(FileHashUtils::MD5File(path) == "900150983CD24FB0D6963F7D28E17F72");
  CHECK(FileHashUtils::SHA1File(path) == "A9993E364706816ABA3E25717850C26C9CD0D89D");
  std::filesystem::remove(path);
  CHECK_THROWS_AS(FileHashUtils::MD5File(std::filesystem::temp_directory_path()), FileError);
}

TEST_CASE("compressed texts are unpacked") {
  const std::string packed = "H4sIAAAAAAACAzs8Jym1KC2nNF1H4fAeIDMxJwcAZATQiBMAAAA=";
  CHECK(StringCompress::DecompressString(packed) == "Überflug, überall");
  CHECK(StringCompress::DecompressString("") == "");
  for (const std::string& text : {std::string("no Base64!"), std::string("YWJj"), packed.substr(0, 40), "=" + packed}) {
    CAPTURE(text);
    CHECK_THROWS_AS(StringCompress::DecompressString(text), FormatError);
  }
}
