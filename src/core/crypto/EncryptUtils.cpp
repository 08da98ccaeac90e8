#include "core/crypto/EncryptUtils.h"

#include <sstream>

#include "core/crypto/FileHashUtils.h"
#include "core/data/Extensions.h"

static std::string Digest(const std::string& text, FileHashUtils::HashMethod method) {
  std::istringstream stream(text);
  return ToHexString(FileHashUtils::HashData(stream, method));
}

std::string EncryptUtils::Md5(const std::string& text) {
  std::string digits = Digest(text, FileHashUtils::HashMethod::MD5);
  std::ranges::transform(digits, digits.begin(), [](char c) { return static_cast<char>(std::tolower(c)); });
  return digits;
}

std::string EncryptUtils::Sha1(const std::string& text) { return Digest(text, FileHashUtils::HashMethod::SHA1); }
