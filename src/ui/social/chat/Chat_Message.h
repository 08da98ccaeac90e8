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
  /// What the button says: how long he still has to wait.
  Property<std::string> SendTip;
  Property<bool> CanSend;
  /// Has the type and the width of the lines.
  Ref<Text> MsgTextComponent;
  int ChatWordLimit = InputFilter::LongestLine;
  /// Seconds between two lines.
  float ChatInterval = 5;

  void OnCreate() override;
  void Update() override;
  /// The messages' service can be reached.
  static bool Online();
  /// When the last line was sent, in real time.
  virtual float& ChatLeftTime();

 protected:
  // ---- lines
  /// Adds those of players whom this one hears, from place `index` on.
  void AddLines(const ChatLines& lines, int& index);
  void AddLine(const Ref<ChatMessage>& message, int& index);

  // ---- sending
  /// Shows the tip if so, and gives back whether.
  static bool Refuse(bool isWrong, const std::string& tip, TipsType type = TipsType::Warning);
  /// What has been typed, fit for others.
  std::string TextToSend() const;
  /// The next line has to wait.
  void FinishSending();
  /// That between two lines, by its name in the table.
  static float Interval(const char* key, float otherwise);
  static constexpr float Never = -1e9f;  // as `ChatLeftTime`

 private:
  float _lastSent = Never;
};

}  // namespace TarnGUI
