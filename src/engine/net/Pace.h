#pragma once
#include <string>

/// Fast runs have a time of their own, ahead of the device's clock. All programs of one world keep in step: each tells
/// the others through a small file how many seconds it is ahead. A server does so, too, while its clients hear from it
/// without a question.
class Pace {
 public:
  explicit Pace(const std::string& file);
  ~Pace();
  Pace(const Pace&) = delete;

  /// That of whoever has come furthest: the world's time.
  double Lead() const;
  /// This program has come so far.
  void Reach(double lead);
  /// For those that are a little behind, but never longer than a frame takes on a busy machine.
  void Wait() const;
  /// How many programs keep in step.
  int Count() const;
  /// Who is further behind has missed a leap, and leaps as well.
  static constexpr double Leap = 10;

 private:
  struct Shared;
  Shared* _shared = nullptr;
  struct Member* _own = nullptr;
};
