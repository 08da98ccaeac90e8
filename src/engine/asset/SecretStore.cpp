#include "engine/asset/SecretStore.h"

#include "engine/asset/Folders.h"
#include "engine/asset/Identifiers.h"
#include "engine/asset/SealKey.h"
#include "engine/asset/StoredFile.h"
#include "engine/type/Error.h"
#include "engine/type/Reach.h"

static std::string KeyFile() { return Folders::Writable + "/secrets.key"; }

static std::string Seal(const std::string& text) {
  std::string key = std::filesystem::exists(KeyFile()) ? ReadFile(KeyFile()) : "";
  if (key.size() != SealKey::Size) {
    key = RandomBytes(SealKey::Size);
    ReplaceFile(KeyFile(), key);
  }
  const std::string nonce = RandomBytes(SealKey::Nonce);
  return nonce + SealKey(key).Seal(nonce, text);
}

static std::string Unseal(const std::string& bytes) {
  if (bytes.size() < SealKey::Nonce) throw FormatError("It is not whole.");
  return SealKey(ReadFile(KeyFile()))
      .Open(bytes.substr(0, SealKey::Nonce), std::string_view(bytes).substr(SealKey::Nonce));
}

static StoredFile& Secrets() {
  static StoredFile file("secrets", Seal, Unseal, true);
  return file;
}
// Guards the texts: saving takes its time, so worker threads do it beside the frames.
static std::mutex& Lock() {
  static std::mutex lock;
  return lock;
}
static std::map<std::string, std::string>& Texts() {
  StoredValues* values = nullptr;
  InSecret([&] { values = &Secrets().Values(); });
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
  std::map<std::string, std::string>& texts = Texts();
  if (Secrets().HasRoom(name, value.size())) texts[name] = std::move(value);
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
  InSecret([&] { saved = Secrets().Save(); });
  return saved;
}
