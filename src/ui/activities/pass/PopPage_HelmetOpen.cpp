#include "ui/activities/pass/PopPage_HelmetOpen.h"

#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "core/time/TimeManager.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

void PopPage_HelmetOpen::OnBringIn() {
  const auto season =
      CfgDataCollection::Get<GoldenHelmetCfgData>()->GetSeasonAtGivenTime(Tarn::TimeManager::Inst()->ServerTimestamp());
  if (!season) return HideOnceOpen();
  BgIcon = UIDataUtils::GetGoldenHelmetSeaonOpenBannerBG(season->look);
  Season = season->number;
  Msg = UIDataUtils::MakeDateDisplayRange(season->startTimestamp, season->closeTimestamp - season->startTimestamp);
}
void PopPage_HelmetOpen::OnNewPeriod() { OnBringIn(); }

}  // namespace TarnGUI
