#include "app/console/CLIDebug.h"
#include "core/Identifys.h"
#include "core/content/GameConfig.h"
#include "core/events/Messenger.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredSettings.h"
#include "tests/profiles/Account.h"
#include "ui/lobby/PopPage_Setting.h"

using GameFramework::GameConfig, GameFramework::Platform;

struct OpenSettings : Account {
  OpenSettings() {
    const auto object = SceneObject::Create("page");
    object->Add<UIBinding::RootModelView>();
    page = &object->Add<TarnGUI::PopPage_Setting>();
    Open();
  }
  void Open() { page->Show("PopPage_Setting", PageType::PopPage, {}); }

  Ref<TarnGUI::PopPage_Setting> page;
};

TEST_CASE_FIXTURE(OpenSettings, "the console opens, and closes, by five taps on the sound and five on the music") {
  auto& console = SceneObject::Create("console")->Add<CLI::CLIDebug>();
  console.Port = 0;
  for (const auto& [taps, works, isOn] : {std::tuple("sssssmmsmmmmm", false, false),
                                          {"ssssmmmmmmm", false, false},
                                          {"mmsssssmmmmm", true, true},
                                          {"sssssmmmmm", true, false}}) {
    CAPTURE(taps);
    page->Hide();
    Open();
    for (const char tap : std::string(taps)) tap == 's' ? page->OnTapSound() : page->OnTapMusic();
    CHECK(page->Shown == !works);
    CHECK(console.Inited() == isOn);
    CHECK(StoredSettings::Get("IsIntranetDebug", 0) == (isOn ? 1 : 0));
  }
}

TEST_CASE_FIXTURE(OpenSettings, "which builds have an entry for the account") {
  const auto config = Resources::Load<GameConfig>("GameConfig");
  const Platform usual = config->CurrentPlatform;
  for (const auto& [platform, sign, entry] : {std::tuple(Platform::Official, "Guest", "BindingAccount"),
                                              {Platform::Official, "Mail", ""},
                                              {Platform::GooglePlay, "", "Account"},
                                              {Platform::China, "Guest", ""}}) {
    CAPTURE(entry);
    config->CurrentPlatform = platform;
    StoredSettings::Set("SignType", std::string(sign));
    Messenger::Broadcast("UpdateSettingPage");
    CHECK((page->AccountVisible ? page->LikeDevice.Value : "") == entry);
  }
  config->CurrentPlatform = usual;
}

TEST_CASE_FIXTURE(OpenSettings, "what an account has chosen stays its own when another one is linked") {
  const std::string user = Identifys::UserId();
  page->PictrueGroup = 2;
  page->OnTapLinkDevice();
  Identifys::SetUserId("another");
  DestroyNow(Ref<SceneObject>(&page->Owner()));
  CHECK(StoredSettings::Get(user + "_PictrueQuality", 0) == 2);
  CHECK(!StoredSettings::Has("another_PictrueQuality"));
  Identifys::SetUserId(user);
}
