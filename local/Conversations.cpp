#include "local/Conversations.h"

#include <chrono>
#include <filesystem>

#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "messaging/Messages.h"

// Each line of the file is one change: the id of a conversation, and one of these:
//   "line": a message                "read": {player: the last line that he has read}, which also makes him a member
//   "left": a player

Conversations::Conversations(std::string file) : _file(std::move(file)) {
  RegisterMessages();
  if (_file.empty()) return;
  if (std::filesystem::exists(_file)) {
    const std::string text = ReadFile(_file);
    for (const auto change : Split(text, '\n')) Read(Json::Parse(change));  // a last line that is cut off: none
  }
  Save();
}

void Conversations::Read(const Value& change) {
  const std::string id = change["conversation"].Text();
  if (id.empty()) return;
  Conversation& conversation = _all[id];
  if (change["line"].IsDictionary()) {
    conversation.Lines.push_back(change["line"].Entries());
    if (conversation.Lines.size() > MostLines) conversation.Lines.pop_front();
    _lastId = std::max(_lastId, conversation.Lines.back().GetLong("id"));
  }
  for (const auto& [player, line] : change["read"].Entries()) {
    conversation.Members[ParseNumber<int>(player.Text).value_or(0)] = line.To<int64_t>(0);
  }
  if (const auto left = change["left"].To<int>(0)) conversation.Members.erase(left);
}

/// Applies a change, and adds it to the file.
void Conversations::Keep(Dictionary change) {
  Read(change);
  if (!_file.empty()) _changes << Json::Write(change) << std::endl;
}

/// Writes the file anew, without the messages that are no longer kept.
void Conversations::Save() {
  std::string text;
  const auto write = [&](const Dictionary& change) { text += Json::Write(change) + "\n"; };
  for (const auto& [id, conversation] : _all) {
    for (const Dictionary& line : conversation.Lines) write({{"conversation", id}, {"line", line}});
    Dictionary read;
    for (const auto& [player, line] : conversation.Members) read.Add(std::to_string(player), line);
    write({{"conversation", id}, {"read", read}});
  }
  ReplaceFile(_file, text);
  _changes.open(_file, std::ios::app);
}

// ---------------------------------------------------------------- questions

const Conversations::Conversation* Conversations::Find(const std::string& id) const {
  const auto conversation = _all.find(id);
  return conversation == _all.end() ? nullptr : &conversation->second;
}

std::vector<std::string> Conversations::Of(int player) const {
  std::vector<std::string> ids;
  for (const auto& [id, conversation] : _all) {
    if (conversation.Members.contains(player)) ids.push_back(id);
  }
  return ids;
}

int Conversations::Unread(const std::string& id, int player) const {
  const Conversation* const conversation = Find(id);
  const auto member = conversation ? conversation->Members.find(player) : std::map<int, int64_t>::const_iterator();
  if (!conversation || member == conversation->Members.end()) return 0;
  return static_cast<int>(std::ranges::count_if(conversation->Lines, [&](const Dictionary& line) {
    return line.GetLong("id") > member->second && line.GetInt("from") != player;
  }));
}

// ---------------------------------------------------------------- changes

void Conversations::Join(const std::string& id, int player) {
  const Conversation* const conversation = Find(id);
  if (!conversation || !conversation->Members.contains(player)) MarkRead(id, player);
}
void Conversations::MarkRead(const std::string& id, int player, std::optional<int64_t> line) {
  const int64_t read = std::min(line.value_or(_lastId), _lastId);
  Keep({{"conversation", id}, {"read", Dictionary{{std::to_string(player), read}}}});
}
void Conversations::Leave(const std::string& id, int player) { Keep({{"conversation", id}, {"left", player}}); }

void Conversations::Post(const std::string& id, int from, int64_t time, const Dictionary& message) {
  constexpr size_t kLongest = 2400;  // so that all lines of a conversation fit into one packet
  Dictionary line = TypedMessage::Read(message)->Write();
  if (Json::Write(line).size() > kLongest) throw ArgumentError("The message is too long.");
  // Ids follow the device's clock, so they go on rising in the next run, even when no old line is left by then.
  const int64_t now = std::chrono::system_clock::now().time_since_epoch() / std::chrono::microseconds(1);
  _lastId = std::max(_lastId + 1, now);
  line.Set("id", _lastId);
  line.Set("conversation", id);
  line.Set("from", from);
  line.Set("time", time);
  Keep({{"conversation", id}, {"line", line}});
  if (Posted) Posted(line);
}
