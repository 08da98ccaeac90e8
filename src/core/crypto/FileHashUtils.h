#pragma once
#include <iosfwd>
#include <string>

/// Digests of files: they tell whether a download is whole.
class FileHashUtils {
 public:
  enum class HashMethod { SHA1, MD5 };

  /// In upper case; empty when there is no such file. Throw FileError when it can't be read.
  static std::string MD5File(const std::string& path) { return HashFile(path, HashMethod::MD5); }
  static std::string SHA1File(const std::string& path) { return HashFile(path, HashMethod::SHA1); }
  static std::string HashFile(const std::string& path, HashMethod method);
  /// The digest's bytes.
  static std::string HashData(std::istream& stream, HashMethod method);
};
