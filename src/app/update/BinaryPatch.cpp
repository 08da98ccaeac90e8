#include "app/update/BinaryPatch.h"

#include <bzlib.h>

#include <cstdio>
#include <fstream>

#include "engine/type/Error.h"
#include "engine/type/Reach.h"

namespace {

// A patch is a head of four fields, "BSDIFF40", the packed lengths of the first two streams and the length of the new
// file, and then three packed streams: steps, differences, new bytes.
constexpr int kField = 8;
constexpr int kHead = 4 * kField;

/// The lowest byte comes first, and the highest bit is the sign.
int64_t ReadNumber(const uint8_t* bytes) {
  int64_t number = bytes[kField - 1] & 0x7f;
  for (int i = kField - 2; i >= 0; i--) number = number << 8 | bytes[i];
  return bytes[kField - 1] & 0x80 ? -number : number;
}

class PackedStream {
 public:
  PackedStream(const std::string& patch, int64_t from)
      : _patch(patch), _file(std::fopen(Reachable(patch).c_str(), "rbe"), &std::fclose) {
    int error = BZ_IO_ERROR;
    if (_file && std::fseek(_file.get(), from, SEEK_SET) == 0) {
      _stream = BZ2_bzReadOpen(&error, _file.get(), 0, 0, nullptr, 0);
    }
    if (error != BZ_OK) Fail();
  }
  PackedStream(const PackedStream&) = delete;
  ~PackedStream() {
    int ignored;
    BZ2_bzReadClose(&ignored, _stream);
  }

  void Read(void* bytes, int count) {
    int error = BZ_OK;
    if (BZ2_bzRead(&error, _stream, bytes, count) != count || (error != BZ_OK && error != BZ_STREAM_END)) Fail();
  }

 private:
  [[noreturn]] void Fail() const { throw FileError("The patch \"" + _patch + "\" is damaged."); }

  const std::string _patch;
  const std::unique_ptr<FILE, decltype(&std::fclose)> _file;
  BZFILE* _stream = nullptr;
};

}  // namespace

void ApplyPatch(const std::string& oldFile, const std::string& newFile, const std::string& patch) {
  const auto check = [&](bool fine) {
    if (!fine) throw FileError("The patch \"" + patch + "\" is damaged.");
  };
  uint8_t head[kHead];
  check(!!std::ifstream(Reachable(patch), std::ios::binary).read(reinterpret_cast<char*>(head), kHead));
  const int64_t steps = ReadNumber(head + kField), differences = ReadNumber(head + 2 * kField);
  const int64_t size = ReadNumber(head + 3 * kField);
  check(std::memcmp(head, "BSDIFF40", kField) == 0 && steps >= 0 && differences >= 0 && size >= 0);
  PackedStream control(patch, kHead), difference(patch, kHead + steps), extra(patch, kHead + steps + differences);

  std::ifstream old(Reachable(oldFile), std::ios::binary);
  std::ofstream made(Changeable(newFile), std::ios::binary);
  if (!old) throw FileError("The file \"" + oldFile + "\" can't be read.");
  const auto oldSize = static_cast<int64_t>(std::filesystem::file_size(oldFile));
  check(size <= 4 * oldSize + (16 << 20));  // a small patch could fill the disk

  char bytes[16384], before[sizeof bytes];
  int64_t at = 0;
  for (int64_t written = 0; written < size;) {
    // Each step: so many bytes that resemble the old ones, so many new ones, and how far to go on in the old file.
    uint8_t step[3 * kField];
    control.Read(step, sizeof step);
    int64_t alike = ReadNumber(step), added = ReadNumber(step + kField);
    check(alike >= 0 && added >= 0 && alike <= size - written && added <= size - written - alike);
    check(alike + added > 0 || ReadNumber(step + 2 * kField) != 0);
    written += alike + added;

    while (alike > 0) {
      const int count = static_cast<int>(std::min<int64_t>(alike, sizeof bytes));
      difference.Read(bytes, count);
      // The old file counts as surrounded by zeros.
      std::memset(before, 0, count);
      const int64_t from = std::clamp<int64_t>(-at, 0, count), to = std::clamp<int64_t>(oldSize - at, from, count);
      if (to > from && !old.seekg(at + from).read(before + from, to - from)) {
        throw FileError("The file \"" + oldFile + "\" can't be read.");
      }
      for (int i = 0; i < count; i++) bytes[i] = static_cast<char>(bytes[i] + before[i]);
      made.write(bytes, count);
      at += count;
      alike -= count;
    }
    while (added > 0) {
      const int count = static_cast<int>(std::min<int64_t>(added, sizeof bytes));
      extra.Read(bytes, count);
      made.write(bytes, count);
      added -= count;
    }
    at += ReadNumber(step + 2 * kField);
  }
  made.close();
  if (!made) throw FileError("The file \"" + newFile + "\" can't be written: " + std::strerror(errno));
}
