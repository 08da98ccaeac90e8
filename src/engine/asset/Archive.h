#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct zip;
struct zip_source;

/// A zip archive of uncompressed files, read from disk or from memory. It may come from anywhere: what it claims is
/// checked, and its names are never used as paths.
class Archive {
 public:
  /// Both throw FileError. `name` stands in error messages.
  static Archive Open(const std::string& path);
  static Archive FromBytes(std::string bytes, std::string name);

  struct File {
    std::string Name;
    uint64_t Size;
  };
  const std::vector<File>& Files() const { return _files; }
  /// A line of text that belongs to the archive as a whole.
  std::string Comment() const;
  /// Throws FileError when the file is damaged.
  std::string Read(size_t file) const;

  /// The bytes of a new archive. Equal content gives equal bytes; a name that ends in "/" is a folder.
  struct Content {
    std::string Name;
    std::string Bytes;
  };
  static std::string Make(const std::vector<Content>& files, std::string_view comment = {});

 private:
  struct Close {
    void operator()(zip* archive) const;
  };

  Archive(std::string name, std::unique_ptr<std::string> bytes, zip_source* source);

  std::string _name;
  std::unique_ptr<std::string> _bytes;  // none when it lies on disk
  std::unique_ptr<zip, Close> _archive;
  std::vector<File> _files;
};
