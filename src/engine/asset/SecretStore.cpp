#include "engine/asset/SecretStore.h"

#include <openssl/evp.h>

#include "engine/asset/Folders.h"
#include "engine/asset/Identifiers.h"
#include "engine/asset/StoredFile.h"
#include "engine/type/Error.h"
#include "engine/type/Reach.h"

constexpr size_t kKey = 32, kNonce = 12, kTag = 16;

/// AES-256-GCM in either direction. The tag proves that nobody changed the content: it is made, or checked.
static std::string Cipher(bool encipher, const std::string& key, const std::string& nonce, std::string_view content,
                          std::string& tag) {
  const auto bytes = [](auto& text) { return reinterpret_cast<const uint8_t*>(text.data()); };
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytes(key), bytes(nonce), encipher);
  if (!encipher) EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, kTag, tag.data());

  std::string result(content.size(), '\0');
  auto* target = reinterpret_cast<uint8_t*>(result.data());
  int size = 0;
  EVP_CipherUpdate(context.get(), target, &size, bytes(content), static_cast<int>(content.size()));
  if (EVP_CipherFinal_ex(context.get(), target + size, &size) != 1) throw FormatError("It does not fit its key.");

  if (encipher) EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, kTag, tag.data());
  return result;
}

static std::string KeyFile() { return Folders::Writable + "/secrets.key"; }

static std::string Encode(const std::string& text) {
  std::string key = std::filesystem::exists(KeyFile()) ? ReadFile(KeyFile()) : "";
  if (key.size() != kKey) {
    key = RandomBytes(kKey);
    ReplaceFile(KeyFile(), key);
  }
  const std::string nonce = RandomBytes(kNonce);
  std::string tag(kTag, '\0');
  const std::string content = Cipher(true, key, nonce, text, tag);
  return nonce + tag + content;
}

static std::string Decode(const std::string& bytes) {
  const std::string key = ReadFile(KeyFile());
  if (key.size() != kKey || bytes.size() < kNonce + kTag) throw FormatError("It or its key is not whole.");
  std::string tag = bytes.substr(kNonce, kTag);
  return Cipher(false, key, bytes.substr(0, kNonce), std::string_view(bytes).substr(kNonce + kTag), tag);
}

static StoredFile& File() {
  static StoredFile file("secrets", Encode, Decode);
  return file;
}
// Saving takes its time, so others do it beside the frames.
static std::mutex& Lock() {
  static std::mutex lock;
  return lock;
}
static std::map<std::string, std::string>& Texts() {
  StoredValues* values = nullptr;
  InSecret([&] { values = &File().Values(); });
  return values->Texts;
}

bool SecretStore::Has(const std::string& name) {
  const std::lock_guard guard(Lock());
  return Texts().contains(name);
}
std::string SecretStore::Get(const std::string& name, std::string otherwise) {
  const std::lock_guard guard(Lock());
  const auto found = Texts().find(name);
  return found == Texts().end() ? otherwise : found->second;
}
void SecretStore::Set(const std::string& name, std::string value) {
  const std::lock_guard guard(Lock());
  Texts()[name] = std::move(value);
}
void SecretStore::Delete(const std::string& name) {
  const std::lock_guard guard(Lock());
  Texts().erase(name);
}
void SecretStore::DeleteAll() {
  const std::lock_guard guard(Lock());
  Texts().clear();
}
bool SecretStore::Save() {
  const std::lock_guard guard(Lock());
  bool saved = false;
  InSecret([&] { saved = File().Save(); });
  return saved;
}
