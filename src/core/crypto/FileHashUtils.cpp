#include "core/crypto/FileHashUtils.h"

#include <openssl/evp.h>

#include <fstream>

#include "core/data/Extensions.h"
#include "engine/type/Error.h"
#include "engine/type/Reach.h"

std::string FileHashUtils::HashFile(const std::string& path, HashMethod method) {
  if (!std::filesystem::exists(Reachable(path))) return "";
  std::ifstream file(Reachable(path), std::ios::binary);
  const std::string digest = HashData(file, method);
  if (!file.eof()) throw FileError("The file " + path + " can't be read.");
  return ToHexString(digest);
}

std::string FileHashUtils::HashData(std::istream& stream, HashMethod method) {
  const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
  EVP_DigestInit_ex(context.get(), method == HashMethod::MD5 ? EVP_md5() : EVP_sha1(), nullptr);
  std::vector<char> piece(64 * 1024);
  while (stream) {
    stream.read(piece.data(), static_cast<std::streamsize>(piece.size()));
    EVP_DigestUpdate(context.get(), piece.data(), stream.gcount());
  }
  std::string digest(EVP_MAX_MD_SIZE, '\0');
  unsigned size = 0;
  EVP_DigestFinal_ex(context.get(), reinterpret_cast<unsigned char*>(digest.data()), &size);
  digest.resize(size);
  return digest;
}
