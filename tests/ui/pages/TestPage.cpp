#include "tests/ui/pages/TestPage.h"

#include "core/content/Loader.h"
#include "core/events/Messenger.h"
#include "engine/object/Frame.h"
#include "engine/object/Scene.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageTweener.h"

std::string TestPage::Fails, TestPage::_notes;

std::string TestPage::Read() { return std::exchange(_notes, ""); }
void TestPage::Note(const std::string& hook) {
  _notes += (_notes.empty() ? "" : " ") + hook;
  if (hook == Fails) throw ArgumentError(hook);
}

void TestPage::OnCreate() { Note("create"); }
void TestPage::OnRefresh() { Note("refresh"); }
void TestPage::OnBringIn() {
  Messenger::AddListener("News", WhileOpen(&TestPage::OnNews));
  Note("opens" + Param["n"].Text());
}
void TestPage::OnFinishBringIn() { Note("open"); }
void TestPage::OnDismiss() { Note("closes"); }
void TestPage::OnFinishDismiss() { Note("closed"); }
void TestPage::OnNews() { Note("news"); }
void TestPage::RepeatNews() { CallWhileOpen(&TestPage::OnNews, 0, 0.2f); }

void TestMark::Refresh() {
  Count++;
  if (subKey == "broken") throw ArgumentError(subKey);
}

PageWorld::PageWorld() {
  SceneObject::Create("UIParent", SceneObject::Create("Canvas"));
  SceneObject::Create("BlockParent", FindObject("Canvas"));
  Make("TestPage");
}
PageWorld::~PageWorld() {
  PageMgr::PageLoader = &Loader::UIPrefabLoader;
  TestPage::Fails.clear();
  Scenes::UnloadAll();
  TestPage::Read();
}

void PageWorld::Wait(float seconds) {
  for (float t = 0; t < seconds - 0.001f; t += 0.05f) Frame::Step(0.05);
}

void PageWorld::Make(const std::string& pageClass) {
  const Ref<SceneObject> page = New<SceneObject>("page");
  for (const char* part : {"RootModelView", pageClass.c_str(), "CanvasGroup", "PageAlphaTweener"}) page->Add(part);
  PageMgr::PageLoader = [=](const std::string&) { return page; };
}
