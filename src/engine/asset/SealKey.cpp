#include "engine/asset/SealKey.h"

#include <openssl/evp.h>

#include "engine/type/Error.h"

static const uint8_t* BytesOf(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }

SealKey::Context SealKey::Prepare(const std::string& key, bool seals) {
  if (key.size() != Size) throw FormatError("A key is not whole.");
  Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, BytesOf(key), nullptr, seals);
  return context;
}
SealKey::SealKey(const std::string& key) : _seal(Prepare(key, true)), _open(Prepare(key, false)) {}

std::string SealKey::Seal(const std::string& nonce, std::string_view content) {
  std::string sealed(Tag + content.size(), '\0');
  auto* const target = reinterpret_cast<uint8_t*>(sealed.data());
  int size = 0;
  EVP_CipherInit_ex(_seal.get(), nullptr, nullptr, nullptr, BytesOf(nonce), true);
  EVP_CipherUpdate(_seal.get(), target + Tag, &size, BytesOf(content), static_cast<int>(content.size()));
  EVP_CipherFinal_ex(_seal.get(), target + Tag + size, &size);
  EVP_CIPHER_CTX_ctrl(_seal.get(), EVP_CTRL_GCM_GET_TAG, Tag, target);
  return sealed;
}

std::string SealKey::Open(const std::string& nonce, std::string_view sealed) {
  if (sealed.size() < Tag) throw FormatError("What is sealed is not whole.");
  std::string tag(sealed.substr(0, Tag)), content(sealed.size() - Tag, '\0');
  auto* const target = reinterpret_cast<uint8_t*>(content.data());
  int size = 0;
  EVP_CipherInit_ex(_open.get(), nullptr, nullptr, nullptr, BytesOf(nonce), false);
  EVP_CIPHER_CTX_ctrl(_open.get(), EVP_CTRL_GCM_SET_TAG, Tag, tag.data());
  EVP_CipherUpdate(_open.get(), target, &size, BytesOf(sealed.substr(Tag)), static_cast<int>(content.size()));
  if (EVP_CipherFinal_ex(_open.get(), target + size, &size) != 1) throw FormatError("It does not fit its key.");
  return content;
}
