/*
 * Unpacks a zip archive through libzip, one entry after the other. `DecomparessFile` opens it and
 * sets one budget of output bytes, which `Unpack` lowers with each piece it reads. The first
 * failure ends the run as a FileError with the archive's path, and files written before it stay.
 */
#include "app/update/ZipUtils.h"

#include <zip.h>

#include <fstream>

#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Reach.h"

namespace fs = std::filesystem;

/// `room` is how many bytes may still come out of the archive.
static void Unpack(zip* archive, uint64_t entry, const fs::path& folder, int64_t& room) {
  const std::string name = zip_get_name(archive, entry, 0);
  const auto fail = [&](const std::string& why) { throw FileError("\"" + name + "\" " + why); };
  // Folding the dots first makes the first part enough to judge by: "a/../../b" becomes "../b".
  const fs::path path = fs::path(name).lexically_normal();
  const bool isFolder = name.ends_with('/');
  // Skips blank file names. It must come before `path.begin()` is read, since an empty path has no
  // first part.
  if (!isFolder && Trim(path.filename().string()).empty()) return;
  if (path.is_absolute() || path.begin()->string() == "..") fail("leads out of the folder");
  if (isFolder) {
    fs::create_directories(folder / path);
    return;
  }

  const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(archive, entry, 0), &zip_fclose);
  if (!file) fail(zip_strerror(archive));
  std::ofstream made(Changeable(folder / path), std::ios::binary);
  char bytes[ZipUtils::BufferSize];
  zip_int64_t count;
  while ((count = zip_fread(file.get(), bytes, sizeof bytes)) > 0) {
    room -= count;
    if (room < 0) fail("is too large for such a small file");
    made.write(bytes, count);
  }
  if (count < 0) fail("is damaged");
  // Closing writes out what is still buffered, so the stream is tested only afterwards; a full
  // disk may show up no earlier.
  made.close();
  if (!made) fail(std::string("can't be written: ") + std::strerror(errno));
}

bool ZipUtils::DecomparessFile(const std::string& sourceFile, std::string destinationDirectory,
                               const std::string& password) {
  if (!fs::exists(Reachable(sourceFile))) throw FileError("要解压的文件不存在: " + sourceFile);
  if (destinationDirectory.empty()) destinationDirectory = fs::path(sourceFile).parent_path();
  try {
    fs::create_directories(Changeable(destinationDirectory));
    int error = 0;
    const std::unique_ptr<zip, decltype(&zip_discard)> archive(
        zip_open(Reachable(sourceFile).c_str(), ZIP_RDONLY, &error), &zip_discard);
    if (!archive) throw FileError("It is no zip file.");
    if (!password.empty()) zip_set_default_password(archive.get(), password.c_str());
    const auto entries = static_cast<uint64_t>(zip_get_num_entries(archive.get(), 0));
    // All entries share this limit: an archive of 1 MiB may yield 50 + 10 = 60 MiB. The fixed part
    // leaves room for tiny archives that pack very well.
    int64_t room = 50 * static_cast<int64_t>(fs::file_size(sourceFile)) + (10 << 20);
    for (uint64_t i = 0; i < entries; i++) Unpack(archive.get(), i, destinationDirectory, room);
  } catch (const std::exception& failure) {
    throw FileError("文件解压发生错误: " + sourceFile + ": " + failure.what());
  }
  return true;
}
