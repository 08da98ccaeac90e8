/*
 * Reads and writes zip archives through libzip, with files stored as they are. Open and FromBytes
 * each make a source and pass it to the constructor, which checks the archive as a whole and then
 * lists its files; Read relies on those checks when it reserves memory. Make goes the other way
 * and writes into a source in memory, whose bytes it returns. Much of the order here follows from
 * who owns a source: the caller until libzip has accepted it, the archive from then on.
 */
#include "engine/asset/Archive.h"

#include <zip.h>

#include "engine/type/Error.h"
#include "engine/type/Reach.h"

// Closes without writing anything, which also drops a half-made archive when Make throws.
void Archive::Close::operator()(zip* archive) const { zip_discard(archive); }

Archive Archive::Open(const std::string& path) {
  return Archive(path, nullptr, zip_source_file_create(Reachable(path).c_str(), 0, -1, nullptr));
}

Archive Archive::FromBytes(std::string bytes, std::string name) {
  // The source only points at these bytes. On the heap they keep their address when the Archive is
  // moved, which a short string held directly would not.
  auto kept = std::make_unique<std::string>(std::move(bytes));
  zip_source_t* source = zip_source_buffer_create(kept->data(), kept->size(), 0, nullptr);
  return Archive(std::move(name), std::move(kept), source);
}

Archive::Archive(std::string name, std::unique_ptr<std::string> bytes, zip_source* source)
    : _name(std::move(name)), _bytes(std::move(bytes)) {
  const auto fail = [&](std::string_view why) {
    throw FileError("\"" + _name + "\" can't be read: " + std::string(why) + ".");
  };
  zip_stat_t whole;
  if (!source || zip_source_stat(source, &whole)) {
    // Freeing a null source does nothing, so both cases can share this branch.
    zip_source_free(source);
    fail("there is no such file");
  }
  // The library would take an empty file for an archive without files.
  if (whole.size == 0) {
    zip_source_free(source);
    fail("it is empty");
  }
  zip_error_t error;
  zip_error_init(&error);
  _archive.reset(zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, &error));
  if (!_archive) {
    // Copied before the error is released, as the text may belong to it.
    const std::string why = zip_error_strerror(&error);
    zip_error_fini(&error);
    zip_source_free(source);
    fail(why);
  }

  // Without this an archive of a few bytes could ask for any amount of memory.
  uint64_t left = whole.size;
  _files.resize(zip_get_num_entries(_archive.get(), 0));
  for (size_t i = 0; i < _files.size(); i++) {
    zip_stat_t file;
    // From here on the archive owns the source, and a throw releases both through `_archive`.
    if (zip_stat_index(_archive.get(), i, ZIP_FL_ENC_RAW, &file)) fail(zip_strerror(_archive.get()));
    if (file.comp_method != ZIP_CM_STORE || file.encryption_method != ZIP_EM_NONE) {
      fail("\"" + std::string(file.name) + "\" in it is compressed or enciphered");
    }
    // Stored files take up their full size, so together they can't exceed the whole. In an archive
    // of 1000 bytes, a file of 600 leaves 400, and a second of 500 is refused. Comparing before
    // subtracting keeps the unsigned rest from wrapping around.
    if (file.size > left) fail("its files claim to be larger than itself");
    left -= file.size;
    _files[i] = {file.name, file.size};
  }
}

std::string Archive::Comment() const {
  int length = 0;
  const char* text = zip_get_archive_comment(_archive.get(), &length, ZIP_FL_ENC_RAW);
  return text ? std::string(text, length) : "";
}

// `file` is an index into Files() and has to be less than its size.
std::string Archive::Read(size_t file) const {
  const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> opened(zip_fopen_index(_archive.get(), file, 0),
                                                                  &zip_fclose);
  std::string bytes(_files[file].Size, 0);
  char beyond;  // the checksum is compared at the end of the file
  // The extra read has to give 0, the plain end of the file. It gives 1 when there is more than
  // was listed, and -1 when the checksum differs.
  if (!opened || zip_fread(opened.get(), bytes.data(), bytes.size()) != static_cast<zip_int64_t>(bytes.size()) ||
      zip_fread(opened.get(), &beyond, 1) != 0) {
    throw FileError("\"" + _files[file].Name + "\" in \"" + _name + "\" is damaged.");
  }
  return bytes;
}

std::string Archive::Make(const std::vector<Content>& files, std::string_view comment) {
  constexpr uint16_t kDate = (1 << 5) | 1;  // 1 January 1980, as this format counts

  zip_source_t* made = zip_source_buffer_create(nullptr, 0, 0, nullptr);
  zip_source_keep(made);  // the source outlives the archive that is written into it
  const std::unique_ptr<zip_source_t, decltype(&zip_source_free)> kept(made, &zip_source_free);
  std::unique_ptr<zip, Close> archive(zip_open_from_source(made, ZIP_TRUNCATE, nullptr));
  const auto check = [&](bool done) {
    if (!done) throw FileError(std::string("An archive can't be written: ") + zip_strerror(archive.get()) + ".");
  };
  for (const Content& file : files) {
    zip_int64_t at;
    if (file.Name.ends_with('/')) {
      at = zip_dir_add(archive.get(), file.Name.c_str(), ZIP_FL_ENC_UTF_8);
    } else {
      // The bytes are not copied but read by zip_close below, so `files` has to stay unchanged
      // until then.
      zip_source_t* source = zip_source_buffer(archive.get(), file.Bytes.data(), file.Bytes.size(), 0);
      at = zip_file_add(archive.get(), file.Name.c_str(), source, ZIP_FL_ENC_UTF_8);
      // Only a failed call leaves the source with us; after success the archive frees it.
      if (at < 0) zip_source_free(source);
    }
    check(at >= 0);
    check(!zip_set_file_compression(archive.get(), at, ZIP_CM_STORE, 0));
    // A fixed date, because the current time would make equal content give different bytes.
    check(!zip_file_set_dostime(archive.get(), at, 0, kDate, 0));
  }
  check(!zip_set_archive_comment(archive.get(), comment.data(), static_cast<uint16_t>(comment.size())));
  check(!zip_close(archive.get()));
  // A successful zip_close has freed the archive, so it must not be discarded again. After a
  // failed one, the check above throws while it is still owned.
  archive.release();

  zip_stat_t whole;
  zip_source_stat(made, &whole);
  std::string bytes(whole.size, 0);
  zip_source_open(made);
  zip_source_read(made, bytes.data(), bytes.size());
  zip_source_close(made);
  return bytes;
}
