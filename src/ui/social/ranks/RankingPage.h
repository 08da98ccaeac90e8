#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// The base of rankings. While one loads, the rest of the page can be used.
class RankingPage : public AbstractPage {
 public:
  Property<bool> IsLoading;

 protected:
  /// Asks the game server for the ranking, which `Read` gets.
  void Load(const char* method);
  virtual void Read(const Dictionary& reply) = 0;
};

}  // namespace TarnGUI
