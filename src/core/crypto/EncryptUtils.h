#pragma once
#include <string>

/// Digests of texts. Servers compare them letter by letter: the one is in lower case, the other in upper case.
class EncryptUtils {
 public:
  static std::string Md5(const std::string& text);
  static std::string Sha1(const std::string& text);
};
