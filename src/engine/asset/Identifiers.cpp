#include "engine/asset/Identifiers.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include "engine/asset/StoredFile.h"
#include "engine/type/Error.h"

static std::string Digits(std::span<const uint8_t, 16> bytes) {
  std::string digits;
  for (const uint8_t byte : bytes) {
    for (const int half : {byte >> 4, byte & 15}) digits += "0123456789abcdef"[half];
  }
  return digits;
}

std::string NewIdentifier() {
  uint8_t bytes[16];
  if (RAND_bytes(bytes, sizeof bytes) != 1) throw Error("The system gives no random numbers.");
  return Digits(bytes);
}

std::string DeviceName;

std::string DeviceIdentifier() {
  const std::string file = "/etc/machine-id";
  const std::string own = std::filesystem::exists(file) ? ReadFile(file) : "";
  if (own.empty() || own == "uninitialized\n") return "";
  const std::string text = "client " + own + DeviceName;
  uint8_t digest[32];
  EVP_Digest(text.data(), text.size(), digest, nullptr, EVP_sha256(), nullptr);
  return Digits(std::span(digest).first<16>());
}
