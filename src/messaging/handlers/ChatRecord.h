#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/net/MessageClient.h"
#include "messaging/Messages.h"

/// A conversation as the client has it: the lines that are here, and how many more wait at the service.
class ChatRecord : public Object {
 public:
  std::vector<Ref<TypedMessage>> Lines;  // in the order of time
  int Unread = 0;
  bool HasNews = false;  // nobody has been told of the last line yet

  /// False when the line is there already.
  bool Add(const Ref<TypedMessage>& message);
  /// Reads the newest lines, and at least those that the player has missed; once. `since`: none that are older.
  void FetchFirst(const std::string& convId, int64_t since = 0);
  /// The player hears nothing now: what is written meanwhile has to be read afterwards.
  void Miss() { _opened = false; }
  /// Takes over how many lines wait, and fetches them unless they are here. `onlyIfOpened`: not before `FetchFirst`.
  void Follow(const std::string& convId, bool onlyIfOpened);
  void MarkRead(const std::string& convId);

 private:
  void Fetch(const std::string& convId, const MessageClient::Part& part);

  std::set<std::string> _ids;
  std::set<int64_t> _ownSerials;  // the player's own lines are there before they have an id
  bool _opened = false, _fetching = false;
};
