#include "ui/pages/PopPage_LanguageSetting.h"

#include "app/Utils.h"
#include "text/LanguageManager.h"
#include "ui/pages/ConfirmPage.h"

namespace TarnGUI {

void LanguageSettingBtn::Click() {
  if (language == LanguageManager::CurrentLanguage) return;
  ConfirmPage::Show("ChangeLanguageTitle", LanguageManager::GetValue("ChangeLanguageMsg", LanguageName.Value), "Cancel",
                    nullptr, "Ok", {this, &LanguageSettingBtn::Switch});
}

void LanguageSettingBtn::Switch() {
  LanguageManager::Inst()->SetLanguage(language);
  Tarn::Utils::SwitchLanguage();
}

void PopPage_LanguageSetting::OnBringIn() {
  Title = LanguageManager::GetValue("Setting");
  int count = 0;
  for (const auto& [language, name] : LanguageManager::SupportedLanguages) {
    const auto row = UIBindingHelper::GetItem(count++, ItemList);
    row->language = language;
    row->LanguageName = name;
    row->IsMark = language == LanguageManager::CurrentLanguage;
  }
}

}  // namespace TarnGUI
