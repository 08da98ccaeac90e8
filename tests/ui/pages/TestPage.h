#pragma once
#include "tests/engine/object.h"
#include "ui/marks/Mark.h"
#include "ui/pages/AbstractPage.h"

/// Notes what happens to it, together with the parameter "n" that it opens with.
class TestPage : public TarnGUI::AbstractPage {
 public:
  /// What has happened since the last call.
  static std::string Read();
  /// Throws here.
  static std::string Fails;

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnFinishBringIn() override;
  void OnDismiss() override;
  void OnFinishDismiss() override;
  void OnNews();
  void RepeatNews();

 private:
  void Note(const std::string& hook);
  static std::string _notes;
};

/// Counts how often it was asked.
class TestMark : public UIMark::Mark {
 public:
  using Mark::Refresh;
  void Refresh() override;
  int Count = 0;
};

/// A canvas with pages of any name, which fade in 0.2 s.
struct PageWorld : TestWorld {
  PageWorld();
  ~PageWorld();
  /// In frames of 0.05 s.
  static void Wait(float seconds);
  /// A template for all names, with a component of this class.
  static void Make(const std::string& pageClass);
};
