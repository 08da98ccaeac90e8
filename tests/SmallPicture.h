#pragma once
#include <string>
#include <string_view>

/// A PNG of two pixels by two: red and green above, blue and white below.
inline std::string SmallPicture() {
  constexpr std::string_view kHex =
      "89504e470d0a1a0a0000000d4948445200000002000000020802000000fdd49a73000000124944415478da63f8cfc0c000c2"
      "0cff8100001fee05fbf1abba770000000049454e44ae426082";
  std::string bytes;
  for (size_t i = 0; i < kHex.size(); i += 2) {
    bytes += static_cast<char>(std::stoi(std::string(kHex.substr(i, 2)), nullptr, 16));
  }
  return bytes;
}
