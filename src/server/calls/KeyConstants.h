#pragma once
#include <string>

#include "engine/asset/Asset.h"

/// The keys of enciphered bundles and of the game server: a built-in asset that holds them enciphered themselves, so
/// that nobody finds them by looking through the program's files.
class KeyConstants : public Asset {
 public:
  /// Deciphered with the first use. Both throw NullReference when the asset is missing.
  static const std::string& AssetBundle() { return Inst().AssetBundleKey; }
  static const std::string& Http() { return Inst().HttpKey; }

  std::string AssetBundleKey;
  std::string HttpKey;
  std::string Key = "QuillPen";  // deciphers the other two

 private:
  static const KeyConstants& Inst();
};
