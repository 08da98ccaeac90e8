#include "ui/pages/PopPage_InfoWithPoints.h"

#include "engine/text/Text.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageHepler.h"

namespace TarnGUI {

void PopPage_InfoWithPoints::OnBringIn() {
  Title = LanguageManager::GetValue(Param.Get<std::string>("title"));
  const auto text = Param.Get<std::string>("msg");
  int count = 0;
  for (const auto line : Split(text, '\n')) UIBindingHelper::GetItem(count++, MsgList)->Msg = std::string(line);
  PageHepler::RemoveMoreoutItem(count, MsgList);
}

}  // namespace TarnGUI
