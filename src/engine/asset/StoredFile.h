#pragma once
#include <filesystem>
#include <map>
#include <string>
#include <string_view>

/// Numbers and texts by name. The kinds stand apart, since JSON does not tell 2.0 from 2.
struct StoredValues {
  std::map<std::string, int> Integers;
  std::map<std::string, float> Floats;
  std::map<std::string, std::string> Texts;
};

/// A file of the writable folder with stored values. A power loss costs at most what was not saved.
class StoredFile {
 public:
  /// How the text is turned into the bytes of the file, and back. Decoding throws when the bytes are damaged.
  using Code = std::string (*)(const std::string& bytes);

  /// In a secret file nothing that was deleted can come back from the older copy beside it.
  explicit StoredFile(std::string name, Code encode = nullptr, Code decode = nullptr, bool isSecret = false)
      : _name(std::move(name)), _encode(encode), _decode(decode), _isSecret(isSecret) {}

  /// What the file holds, to be read and changed.
  StoredValues& Values();
  /// Each start reads all of the file, so nobody can fill it without end. Logs what doesn't fit in.
  bool HasRoom(const std::string& name, size_t valueSize);
  /// False when the file could not be written, which it has logged.
  bool Save();

 private:
  void Load();
  bool Read(const std::string& path);

  const std::string _name;
  const Code _encode, _decode;
  const bool _isSecret;

  std::string _folder;  // where the values come from
  StoredValues _values;
  std::string _saved;  // the text in the file
};

/// The whole content of a file. Throws FileError.
std::string ReadFile(const std::string& path);
/// The same, once nobody holds a lock on the file any more.
std::string ReadWhenUnlocked(const std::string& path);
/// Replaces a file, or makes it with its folders, so that after a power loss either the old or the new content is
/// there. What it held stays beside it, with the ending ".old". Only the user can read it. Throws FileError.
void ReplaceFile(const std::string& path, std::string_view bytes);
/// Takes away other users' rights to a file or folder of this user, which they may have had since it was made.
void CloseToOthers(const std::filesystem::path& path);
