#pragma once
#include "engine/ui/text/Text.h"
#include "messaging/Messages.h"
#include "messaging/handlers/ChatHandlers.h"
#include "text/InputFilter.h"
#include "ui/pages/TipsMar.h"
#include "ui/social/chat/Chat_Abstract.h"

namespace TarnGUI {

/// A tab in which the player writes.
class Chat_Message : public Chat_Abstract {
 public:
  /// What the player types.
  Property<std::string> Message;
  /// The text of the button, or how long the player still has to wait.
  Property<std::string> SendTip;
  Property<bool> CanSend;
  /// The label whose font and width the lines have.
  Ref<Text> MsgTextComponent;
  int ChatWordLimit = InputFilter::LongestLine;
  /// Seconds between two lines.
  float ChatInterval = 5;

  void OnCreate() override;
  void Update() override;
  /// Whether the messages' service can be reached.
  static bool Online();
  /// When the last line was sent, in real time.
  virtual float& ChatLeftTime();

 protected:
  // ---- lines
  /// Adds the lines of players who aren't blocked, from place `index` on.
  void AddLines(const ChatLines& lines, int& index);
  void AddLine(const Ref<ChatMessage>& message, int& index);

  // ---- sending
  /// Shows the tip if `isWrong`, and gives that back.
  static bool Refuse(bool isWrong, const std::string& tip, TipsType type = TipsType::Warning);
  /// What the player has typed, filtered for others.
  std::string TextToSend() const;
  /// Empties the field, and lets the next line wait.
  void FinishSending();
  /// The seconds between two lines, by their name in the table.
  static float Interval(const char* key, float otherwise);
  static constexpr float Never = -1e9f;  // as `ChatLeftTime`

 private:
  float _lastSent = Never;
};

}  // namespace TarnGUI
