#include "server/calls/KeyConstants.h"

#include "core/crypto/DESEncryption.h"
#include "engine/asset/Resources.h"

const KeyConstants& KeyConstants::Inst() {
  static const auto& inst = *[] {
    const auto stored = Resources::Load<KeyConstants>("KeyConstants");
    for (std::string* key : {&stored->AssetBundleKey, &stored->HttpKey}) {
      *key = DESEncryption::Decrypt(*key, stored->Key);
    }
    return new Ref(stored);  // never destroyed
  }();
  return *inst;
}
