#include "core/crypto/StringCompress.h"

#include <openssl/evp.h>
#include <zlib.h>

#include "engine/type/Error.h"

static std::string DecodeBase64(std::string_view text) {
  std::string digits(text);
  std::erase_if(digits, [](unsigned char c) { return std::isspace(c); });
  const size_t filling = digits.size() - std::min(digits.find('='), digits.size());
  std::string bytes(digits.size() / 4 * 3, '\0');
  const auto* from = reinterpret_cast<const unsigned char*>(digits.data());
  const int size =
      EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()), from, static_cast<int>(digits.size()));
  if (size < 0 || filling > 2 || !digits.ends_with(std::string(filling, '='))) {
    throw FormatError("The compressed text is not Base64.");
  }
  bytes.resize(size - filling);
  return bytes;
}

std::string StringCompress::DecompressString(std::string_view text) {
  return text.empty() ? "" : Decompress(DecodeBase64(text));
}

std::string StringCompress::Decompress(std::string_view bytes) {
  constexpr int anyWindow = 15, gzip = 16;
  z_stream stream{};
  if (inflateInit2(&stream, anyWindow + gzip) != Z_OK) throw Error("The gzip library does not start.");
  const std::unique_ptr<z_stream, decltype(&inflateEnd)> end(&stream, &inflateEnd);
  stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
  stream.avail_in = static_cast<uInt>(bytes.size());

  constexpr size_t kMost = size_t{16} << 20;  // some kilobytes can become gigabytes
  std::string result;
  char piece[4096];
  for (int state = Z_OK; state != Z_STREAM_END;) {
    stream.next_out = reinterpret_cast<Bytef*>(piece);
    stream.avail_out = sizeof piece;
    state = inflate(&stream, Z_NO_FLUSH);
    if (state != Z_OK && state != Z_STREAM_END) throw FormatError("The bytes are no whole gzip stream.");
    if (result.size() > kMost) throw FormatError("The compressed text is too long.");
    result.append(piece, sizeof piece - stream.avail_out);
  }
  return result;
}
