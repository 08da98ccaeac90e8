#include "engine/asset/Identifiers.h"

#include <openssl/rand.h>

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
