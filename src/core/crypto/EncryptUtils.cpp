#include "core/crypto/EncryptUtils.h"

#include <sstream>

#include "core/crypto/FileHashUtils.h"
#include "core/data/Extensions.h"
#include "engine/text/Letters.h"

static std::string Digest(const std::string& text, FileHashUtils::HashMethod method) {
  std::istringstream stream(text);
  return ToHexString(FileHashUtils::HashData(stream, method));
}

std::string EncryptUtils::Md5(const std::string& text) {
  return InSmallLetters(Digest(text, FileHashUtils::HashMethod::MD5));
}

std::string EncryptUtils::Sha1(const std::string& text) { return Digest(text, FileHashUtils::HashMethod::SHA1); }
