#include "engine/asset/Identifiers.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include "engine/asset/StoredFile.h"
#include "engine/type/Error.h"

constexpr size_t kBytes = 16;  // of an identifier

std::string RandomBytes(size_t count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(reinterpret_cast<uint8_t*>(bytes.data()), static_cast<int>(count)) != 1) {
    throw Error("The system gives no random numbers.");
  }
  return bytes;
}

static std::string Digits(std::string_view bytes) {
  std::string digits;
  for (const uint8_t byte : bytes) {
    for (const int half : {byte >> 4, byte & 15}) digits += "0123456789abcdef"[half];
  }
  return digits;
}

std::string NewIdentifier() { return Digits(RandomBytes(kBytes)); }

std::string DeviceName;

std::string DeviceIdentifier() {
  const std::string file = "/etc/machine-id";
  const std::string own = std::filesystem::exists(file) ? ReadFile(file) : "";
  if (own.empty() || own == "uninitialized\n") return "";
  const std::string text = "client " + own + DeviceName;
  std::string digest(EVP_MAX_MD_SIZE, '\0');
  EVP_Digest(text.data(), text.size(), reinterpret_cast<uint8_t*>(digest.data()), nullptr, EVP_sha256(), nullptr);
  return Digits(digest.substr(0, kBytes));
}
