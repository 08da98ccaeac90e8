#pragma once
#include "ui/social/chat/Chat_Message.h"

/// A chat whose lines are all known.
class BenchChat : public TarnGUI::Chat_Message {
 public:
  ChatLines Lines;

  void OnBringIn() override {}
  void Update() override {}

 protected:
  void UpdateRealyMsg(int& index) override { AddLines(Lines, index); }
  bool IsComplete() const override { return true; }
};
