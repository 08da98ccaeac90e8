#pragma once
#include "ui/pages/AbstractPage.h"

/// One line of the notes.
class NoteItem : public UIBinding::ItemContext {
 public:
  UIBinding::Property<std::string> Text;
};

/// A part of the notes page that has a view model of its own.
class NoteInfo : public UIBinding::Context {
 public:
  UIBinding::Property<int> Pages = 3;
};

/// What the notes page shows.
class NotesModel : public TarnGUI::AbstractMode {
 public:
  using AbstractMode::AbstractMode;

  UIBinding::Property<std::string> Title;
  UIBinding::Property<float> Size;
  UIBinding::Collection<NoteItem> Notes;
  Ref<NoteInfo> Info = New<NoteInfo>();
  int Plain = 0;
  std::string Heard;

  void OnTap() { Heard += "tap,"; }
  bool MayLeave() { return !Title.Value.empty(); }
  void OnPick(const List& args) { Heard += args.at(1).Text(); }

 private:
  UIBinding::Property<std::string> Secret = "hidden";
};

class NotesPage : public TarnGUI::ModelPage<NotesModel> {};
