#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/type/Value.h"

/// Values by name in one file of the writable folder: what stored settings and secrets have in common. A power loss
/// costs at most what was not saved.
class StoredValues {
 public:
  /// How the text lies in the file. Decoding throws when the bytes are damaged.
  using Code = std::string (*)(const std::string& bytes);

  explicit StoredValues(std::string name, Code encode = nullptr, Code decode = nullptr)
      : _name(std::move(name)), _encode(encode), _decode(decode) {}

  /// The value of a name, none when it is not there.
  const Value& Find(const std::string& name);
  /// All of them, to be changed: 64-bit integers, doubles and texts.
  std::map<std::string, Value>& All();
  /// False when the file could not be written, which it has logged.
  bool Save();

 private:
  void Load();
  bool Read(const std::string& path);

  const std::string _name;
  const Code _encode, _decode;

  std::string _folder;  // where the values come from
  std::map<std::string, Value> _values;
  std::string _saved;  // the text in the file
};

/// The whole content of a file. Throws FileError.
std::string ReadFile(const std::string& path);
/// Replaces a file, or makes it with its folders, so that after a power loss either the old or the new content is
/// there. What it held stays beside it, with the ending ".old". Only the user can read it. Throws FileError.
void ReplaceFile(const std::string& path, std::string_view bytes);
