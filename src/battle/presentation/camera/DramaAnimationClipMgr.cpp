#include "battle/presentation/camera/DramaAnimationClipMgr.h"

Ref<DramaAnimClipAttr> DramaAnimationClipMgr::GetDramaAnimClipAttr(const std::string& clipName) {
  auto& film = clipAttrDic[clipName];
  if (!film) film = New<DramaAnimClipAttr>();
  return film;
}

std::vector<std::string> DramaAnimationClipMgr::GetNavalBattleEntryClipNameList(int missionID, int) {
  switch (missionID) {
    case 1:
      return {"DramaAnim_a1", "DramaAnim_a2", "DramaAnim_a3"};
    case 2:
      return {"DramaAnim_b4", "DramaAnim_b5", "DramaAnim_b6"};
    case 3:
      return {"DramaAnim_c7", "DramaAnim_c8", "DramaAnim_c9", "DramaAnim_c10"};
    case 4:
      return {"DramaAnim_d1", "DramaAnim_d2", "DramaAnim_d3"};
    default:
      return {};
  }
}
