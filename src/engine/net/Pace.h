#pragma once
#include <string>

/// Fast runs have a time of their own, which is as many seconds ahead of the device's clock as they have gained: their
/// lead. All programs of one world keep in step: each tells the others through a small file how far it has come. While
/// one of them loads, its time stands, and so the others hardly go on. A server does so, too, while its clients hear
/// from it without a question.
class Pace {
 public:
  explicit Pace(const std::string& file);
  ~Pace();
  Pace(const Pace&) = delete;

  /// The greatest one that there has been: the world's time, which never stands.
  double Lead() const;
  /// Now that of whoever else has come furthest; the world's when nobody else runs.
  double LeadOfOthers() const;
  /// Whether the others, or the world, have left a program behind that has come so far: it leaps after them.
  bool HasLeapt(double lead) const;
  /// This program has come so far.
  void Reach(double lead);
  /// For those that are a little behind, but never longer than a frame takes on a busy machine.
  void Wait() const;
  /// How many programs keep in step.
  int Count() const;

 private:
  struct Shared;
  Shared* _shared = nullptr;
  struct Member* _own = nullptr;
};
