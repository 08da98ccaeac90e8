#pragma once
#include <deque>

#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

class TypedMessage;

namespace TarnGUI {

/// A line of chat that waits to be shown.
struct mainMessageItem {
  std::string content;
  int sendTime = 0;  // seconds since 1970, by the device's clock
};

/// What was said last, in one line on the main page: to all, to the team, or by groups that look for players.
class Main_ChatMessage : public UIMonoContext {
 public:
  UIBinding::Property<std::string> ChatMessage;
  UIBinding::Property<bool> CanShow;

  // Seconds.
  float messageLife = 5;       // each line is seen at least so long
  float lastMessageLife = 10;  // the last one stays so long, and older messages aren't shown

  void OnTapChat();

  void OnWorldMessageUpdate();
  void OnTeamMessageUpdate();
  void OnGroupMessageUpdate();
  void OnMessageUpdate(const std::string& message, int sendTime);
  /// Whether a message is too old to be shown. `msgTimestamp` is in milliseconds of the server's time.
  bool IsMsgExpire(int64_t msgTimestamp) const;
  void HideArea();

  void Start() override;
  void Update() override;

 private:
  void Take(const Ref<TypedMessage>& message, const std::string& alias, const std::string& content,
            const char* channel);

  std::deque<mainMessageItem> MessageItems;
  double lastUpdateTime = 0;  // when the present line was shown
};

}  // namespace TarnGUI
