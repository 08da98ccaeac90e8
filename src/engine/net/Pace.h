#pragma once
#include <string>

/// Fast runs have a time of their own, ahead of the device's clock. All programs of one world keep in step: each tells
/// the others through a small file how many seconds it is ahead. The room server takes part while players are
/// connected, since it sends them news that they have not asked for.
class Pace {
 public:
  explicit Pace(const std::string& file);
  ~Pace();
  Pace(const Pace&) = delete;

  /// The lead of the program that has come furthest: the world's time.
  double Lead() const;
  /// Tells the others how far this program has come.
  void Reach(double lead);
  /// Waits for programs that are a little behind, but never longer than a frame takes on a busy machine.
  void Wait() const;
  /// Whether this program keeps in step.
  bool Has(int program) const;
  /// In seconds. A program that is further behind has missed a leap of the others, and leaps as well.
  static constexpr double Leap = 10;

 private:
  struct Shared;
  Shared* _shared = nullptr;
  struct Member* _own = nullptr;
};
