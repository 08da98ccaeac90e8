#pragma once
#include <memory>
#include <string>
#include <string_view>

/// Enciphers contents so that only the same key can open them, and notices when they were changed (AES-256-GCM).
class SealKey {
 public:
  static constexpr size_t Size = 32, Nonce = 12, Tag = 16;  // in bytes

  explicit SealKey(const std::string& key);

  /// Never use a nonce twice with one key, or both contents can be read.
  std::string Seal(const std::string& nonce, std::string_view content);
  /// Throws a FormatError for what wasn't sealed with this key and nonce.
  std::string Open(const std::string& nonce, std::string_view sealed);

 private:
  using Context = std::unique_ptr<struct evp_cipher_ctx_st, void (*)(struct evp_cipher_ctx_st*)>;
  static Context Prepare(const std::string& key, bool seals);

  const Context _seal, _open;  // made once: that takes longer than sealing a short content
};
