#pragma once

/// Asks the card whether any pixel shows what is drawn between two calls, or all of it lies behind something else.
class Sight {
 public:
  Sight() = default;
  ~Sight();
  Sight(const Sight&) = delete;
  Sight& operator=(const Sight&) = delete;

  void Begin();
  void End();
  /// The answer for the last frame. Also true when nothing was asked there, or the card has not answered yet.
  bool Shows() const;

 private:
  unsigned _query = 0;
  int _frame = -1;  // in which it was asked
};
