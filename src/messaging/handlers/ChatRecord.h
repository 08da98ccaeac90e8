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
  /// To be called when the player looks at the chat: from now on the newest lines are here, and at least those that he
  /// has missed. `since`: none that are older.
  void Open(const std::string& convId, int64_t since = 0);
  /// Whether these lines are here, and everybody has been told. If there is none then, nobody has written anything.
  bool IsComplete() const { return _isComplete && !_fetching && !HasNews; }
  /// The player hears nothing now: what is written meanwhile is read afterwards.
  void Miss() { _isComplete = false; }
  /// Takes over how many lines wait, and fetches what is missing. `onlyIfOpened`: nothing before `Open`.
  void Follow(const std::string& convId, bool onlyIfOpened);
  void MarkRead(const std::string& convId);

 private:
  bool TakeUnsent(int64_t serial);
  void FetchNewest(const std::string& convId);
  void Fetch(const std::string& convId, const MessageClient::Part& part);

  std::set<std::string> _ids;
  std::set<int64_t> _ownSerials;  // the player's own lines are there before they have an id
  bool _isOpen = false, _isComplete = false, _fetching = false;
  int64_t _since = 0;
  std::string _asked;  // the last line that was missing, and asked for
  double _askAgain = 0;
};
