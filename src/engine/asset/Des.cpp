#include "engine/asset/Des.h"

#define OPENSSL_SUPPRESS_DEPRECATED  // the newer interface has only the triple form, which takes three times as long
#include <openssl/des.h>

#include <future>

#include "engine/type/Error.h"

static constexpr size_t kBlock = 8;
static constexpr size_t kSmallestPiece = 64 * 1024;  // below this a thread costs more than it saves

static std::string KeyOf(std::string_view text) {
  std::string key(text.substr(0, kBlock));
  key.resize(kBlock, '0');
  if (std::ranges::any_of(key, [](char c) { return c & 0x80; })) {
    throw ArgumentError("The key \"" + std::string(text) + "\" has other characters than ASCII.");
  }
  return key;
}

static void CheckBlocks(std::string_view key, std::string_view first) {
  if (key.size() != kBlock || first.size() != kBlock) throw ArgumentError("A key and a first block have 8 bytes.");
}

/// Whole blocks only. `before` is the enciphered block in front of them.
static void Run(bool encipher, std::string_view key, const char* before, std::string_view from, char* to) {
  DES_key_schedule schedule;
  DES_cblock block;
  std::memcpy(block, key.data(), kBlock);
  DES_set_key_unchecked(&block, &schedule);
  std::memcpy(block, before, kBlock);
  DES_ncbc_encrypt(reinterpret_cast<const unsigned char*>(from.data()), reinterpret_cast<unsigned char*>(to),
                   static_cast<long>(from.size()), &schedule, &block, encipher);
}

std::string Des::Encipher(std::string_view plain, std::string_view keyText) {
  const std::string key = KeyOf(keyText);
  return Encipher(plain, key, key);
}
std::string Des::Encipher(std::string_view plain, std::string_view key, std::string_view first) {
  CheckBlocks(key, first);
  const size_t padding = kBlock - plain.size() % kBlock;
  std::string padded(plain);
  padded.append(padding, static_cast<char>(padding));
  std::string enciphered(padded.size(), 0);
  Run(true, key, first.data(), padded, enciphered.data());
  return enciphered;
}

std::string Des::Decipher(std::string_view enciphered, std::string_view keyText) {
  const std::string key = KeyOf(keyText);
  return Decipher(enciphered, key, key);
}
std::string Des::Decipher(std::string_view enciphered, std::string_view key, std::string_view first) {
  CheckBlocks(key, first);
  if (enciphered.empty() || enciphered.size() % kBlock) {
    throw FormatError("Enciphered bytes come in blocks of 8, not " + std::to_string(enciphered.size()) + " bytes.");
  }
  // Each block needs only the enciphered one before it, so that pieces are deciphered side by side.
  const size_t share = enciphered.size() / std::max(1u, std::thread::hardware_concurrency());
  const size_t piece = std::max(kSmallestPiece, (share / kBlock + 1) * kBlock);
  std::string plain(enciphered.size(), 0);
  std::vector<std::future<void>> others;
  for (size_t at = piece; at < enciphered.size(); at += piece) {
    others.push_back(std::async(std::launch::async, [&, at] {
      Run(false, key, &enciphered[at - kBlock], enciphered.substr(at, piece), &plain[at]);
    }));
  }
  Run(false, key, first.data(), enciphered.substr(0, piece), plain.data());
  for (auto& other : others) other.get();

  const size_t padding = static_cast<unsigned char>(plain.back());
  if (padding < 1 || padding > kBlock || !plain.ends_with(std::string(padding, plain.back()))) {
    throw FormatError("The bytes can't be deciphered: the key is another one, or they are damaged.");
  }
  plain.resize(plain.size() - padding);
  return plain;
}
