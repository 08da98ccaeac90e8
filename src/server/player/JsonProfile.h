#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/text/Text.h"
#include "engine/type/Value.h"

/// The text of a record in a reply. Throws when it holds no JSON object or list: whoever loads it would take it for an
/// empty one, and the player would lose what he has.
std::string ReadRecord(const Value& value);

/// What a record keeps by numbers: {"101": 5}. An entry that makes no sense is left out, so the others are not lost.
template <class V>
std::map<int, V> ReadNumbered(const Value& entries) {
  std::map<int, V> numbered;
  for (const auto& [key, value] : entries.Entries()) {
    const auto number = ParseNumber<int>(key.Text);
    auto content = value.To<V>();
    if (number && content) numbered.insert_or_assign(*number, *std::move(content));
  }
  return numbered;
}

/// A profile that takes one text of the game server, which holds JSON. Each class names the key under which replies
/// have it: `static constexpr const char* ReplyKey = "Coat";`
class IJsonProfile {
 public:
  /// Of the texts in one reply those with a lower number are read first. A profile that looks at others while it is
  /// read has a higher number than they.
  static constexpr int ReplyTurn = 0;

  virtual ~IJsonProfile() = default;
  virtual void LoadProfile(const std::string& jsonContent) = 0;
};

/// The base of profiles that are wholly made from such a text.
class JsonProfile : public Object, public IJsonProfile {
 public:
  /// A text that says nothing new is not read again. One that can't be read leaves the profile as it was, and the error
  /// arrives here.
  void LoadProfile(const std::string& jsonContent) override;
  /// The last text that was read.
  const std::string& GetJsonContent() const { return _jsonContent; }
  /// Forgets what was changed here since then.
  void Restore();
  /// What other players hear: of the text's members only those of these ids.
  std::string PruneJsonContent(const std::vector<int>& ids) const;

 protected:
  /// Replaces all that the profile knows; an empty text leaves nothing. Throws when it can't make sense of the text.
  virtual void Load(const std::string& jsonContent) = 0;

 private:
  std::string _jsonContent;
};
