#pragma once
#include <string>

#include "engine/type/Value.h"

/// What the game wants of the system that it runs on, besides screen, sound and input.
class Device : public Object {
 public:
  /// The one in use: a desktop's, unless another system or a test has put its own here.
  static Ref<Device>& Inst();

  /// As in "en" and "US".
  virtual std::string Language() const = 0;
  virtual std::string Country() const = 0;
  virtual std::string WifiName() const = 0;
  /// Whether a developer's tools may look into running programs.
  virtual bool IsDebugged() const = 0;

  /// A dialog of the system, with one button when `negative` is empty. It answers on any thread: -1 for the positive
  /// button, -2 for the negative one, -1 when it was cancelled.
  virtual void ShowDialog(const std::string& title, const std::string& message, const std::string& positive,
                          const std::string& negative, bool cancelable, std::function<void(int)> answer) = 0;
  /// A text that vanishes by itself.
  virtual void ShowToast(const std::string& text) = 0;

  // Texts that the program was shipped with, and values that the system keeps for it. None where there is no such
  // entry.
  virtual Value MetaData(const std::string& key) const = 0;
  virtual Value Preference(const std::string& key) const = 0;

  /// What crash reports tell of it, under their names: model, battery, graphics card, memory.
  virtual Dictionary Describe() const = 0;
};
