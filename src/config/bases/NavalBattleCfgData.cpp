/*
 * Loads the naval missions, the terrain of each scene and the rewards, then answers questions
 * about them. Missions are a tree of levels and parts read from XML; scenes and rewards are
 * separate tables, reached by scene code and by a key made of mission, level and part. Most
 * lookups build on GetNavalBattleBean and pass a missing mission on as null. The warship helpers
 * use a fixed table instead and work without any loading.
 */
#include "config/bases/NavalBattleCfgData.h"

#include "config/CfgRows.h"
#include "config/XmlRows.h"

// ---------------------------------------------------------------- reading

static std::vector<std::string> ReadTexts(const Xml& subtask, std::string_view list) {
  // The order of the file is kept, because lists are paired by position: the second warship
  // belongs to the second warship coordinate.
  std::vector<std::string> texts;
  for (const Xml& item : subtask.Child(list).Children) texts.push_back(item.Text);
  return texts;
}
static Ref<NavalBattleSubtaskBean> ReadSubtask(const Xml& row) {
  auto subtask = New<NavalBattleSubtaskBean>();
  subtask->id = row.Read<int>("id");
  subtask->taskType = row.Read<NavalBattleSubtaskType>("type");
  subtask->taskArg = row.Read<float>("arg");
  subtask->enemyPlaneModel = row.Read<int>("enemyPlaneModel");
  subtask->enemyPlaneLev = row.Read<int>("enemyPlaneLev");
  subtask->enemyPlaneAmt = row.Read<int>("enemyPlaneAmt");
  subtask->enemyCannonBatteryLev = row.Read<int>("cbLev");
  subtask->enemyMissileBatteryLev = row.Read<int>("mbLev");
  subtask->playerCoordList = ReadTexts(row, "playerCoord");
  subtask->enemyPlaneCoordList = ReadTexts(row, "enemyPlaneCoord");
  subtask->enemyWarshipList = ReadTexts(row, "enemyWarship");
  subtask->enemyWarshipCoordList = ReadTexts(row, "enemyWarshipCoord");
  return subtask;
}
static Ref<NavalBattleLevelBean> ReadLevel(const Xml& row) {
  auto level = New<NavalBattleLevelBean>();
  // The "id" of the row is the level number that GetLevelBean searches for.
  level->level = row.Read<int>("id");
  level->sceneCode = row.Read("scene");
  level->planeCategory = row.Read<PlaneCategory>("planeCategory");
  level->maxWingmanAmt = row.Read<int>("maxWM");
  level->minWingmanAmt = row.Read<int>("minWM");
  // Every child element is read as a part, whatever its name.
  for (const Xml& subtask : row.Children) level->subtaskList.push_back(ReadSubtask(subtask));
  return level;
}

static Ref<NavalBattleRewardBean> ReadReward(const Value& row) {
  auto reward = New<NavalBattleRewardBean>();
  const Value& kill = row["kill"];
  // A reward must have a "kill" object, even an empty one; without it the row is refused with an
  // error.
  if (!kill.IsDictionary()) throw FormatError("\"kill\" is missing, or no JSON object.");
  for (const auto& [key, value] : kill.Entries()) {
    // The value is parsed before the key is looked at, so even an entry with an unknown key needs
    // a whole number.
    const int exp = DataUtil::Parse<int>(value.Text());
    if (key.Text == "cbExp") reward->cannonBatteryExp = exp;
    if (key.Text == "mbExp") reward->missileBatteryExp = exp;
  }
  for (const auto& [key, value] : row["task"].Entries()) {
    // The keys are the names of the enum: "gold" with 100 becomes a gold reward of 100. Names that
    // the enum lacks are skipped. The order of the entries is kept, and GetMajorReward takes the
    // first.
    const auto type = ParseEnum<NavalBattleTaskRewardType>(key.Text, EnumText::NamesOnly);
    if (type) reward->taskRewardList.push_back({*type, DataUtil::Parse<int>(value.Text())});
  }
  return reward;
}

// Each table is emptied before it is filled. Without that, a second load would double the missions
// and keep scenes and rewards that the files no longer have.
void NavalBattleCfgData::LoadConfig() {
  _dataList.clear();
  const XmlRows missions("navalBattleUnitData");
  missions.Each(missions.Root, [&](const Xml& row) {
    auto mission = New<NavalBattleBean>();
    mission->missionID = row.Read<int>("id");
    // Only the exact text "1" opens a mission; "true" would leave it closed.
    mission->isOpen = row.Read("open") == "1";
    for (const Xml& level : row.Children) mission->levelBeanList.push_back(ReadLevel(level));
    _dataList.push_back(std::move(mission));
  });

  _sceneDic.clear();
  CfgRows("sceneCode").Each<std::string>([&](const std::string& code, const Value& terrain) {
    _sceneDic[code] = DataUtil::Parse<TerrainName>(terrain.Text());
  });

  _rewardDic.clear();
  CfgRows("navalBattleRewardData").Each<std::string>([&](const std::string& key, const Value& row) {
    _rewardDic[key] = ReadReward(row);
  });
}

// ---------------------------------------------------------------- missions

bool NavalBattleCfgData::IsOpen(int missionID) const {
  const auto mission = GetNavalBattleBean(missionID);
  return mission && mission->isOpen;
}
int NavalBattleCfgData::GetOpenMissionCnt() const {
  return static_cast<int>(std::ranges::count_if(_dataList, [](const auto& mission) { return mission->isOpen; }));
}
// Searches by missionID, not by position. The result refers to the loaded mission itself, so a
// change to it is seen by later callers.
Ref<NavalBattleBean> NavalBattleCfgData::GetNavalBattleBean(int missionID) const {
  const auto mission = std::ranges::find(_dataList, missionID, [](const auto& row) { return row->missionID; });
  return mission == _dataList.end() ? nullptr : *mission;
}
Ref<NavalBattleLevelBean> NavalBattleCfgData::GetNavalBattleLevelBean(int missionID, int level) const {
  const auto mission = GetNavalBattleBean(missionID);
  return mission ? mission->GetLevelBean(level) : nullptr;
}
Ref<NavalBattleRewardBean> NavalBattleCfgData::GetNavalBattleRewardBean(int missionID, int level, int task) const {
  // Mission 2, level 3, part 1 gives the key "2_3_1", which must be spelled the same in the reward
  // file.
  const auto reward = _rewardDic.find(Format("{0}_{1}_{2}", missionID, level, task));
  // A missing reward gives a new empty one, so callers need no null check. Its major reward is
  // then of type none with amount 0. It is not stored in the table.
  return reward == _rewardDic.end() ? New<NavalBattleRewardBean>() : reward->second;
}

TerrainName NavalBattleCfgData::GetTerrainName(const std::string& sceneCode) const {
  const auto terrain = _sceneDic.find(sceneCode);
  // Unlike the other lookups this one has no neutral answer to fall back on, so an unknown scene
  // is an error.
  if (terrain == _sceneDic.end()) throw ArgumentError("The scene \"" + sceneCode + "\" is not in sceneCode.");
  return terrain->second;
}
// Goes from mission and level to the scene code and from there to the terrain, so levels with the
// same scene share their terrain.
TerrainName NavalBattleCfgData::GetTerrainName(int missionID, int level) const {
  return GetTerrainName(GetNavalBattleLevelBean(missionID, level)->sceneCode);
}

// ---------------------------------------------------------------- ships

/// In the order of the missions.
static constexpr struct {
  // The prefix of the warship codes of a class. The row's position plus 1 is the missionID, so
  // rows must not be reordered.
  const char* Code;
  const char* Model;
} kShips[] = {{"FF", "Fubuki"}, {"DD", "Tatsuda"}, {"CL", "Yubari"},
              {"CA", "Mogami"}, {"BC", "Fubuki"},  {"BB", "Fubuki"}};

// Matches by prefix, so "CL_2" finds the row "CL". No code is the prefix of another, so at most
// one row fits. Anything else falls back to the first row, "FF".
static const auto& FindShip(const std::string& warshipCode) {
  const auto ship = std::ranges::find_if(kShips, [&](const auto& row) { return warshipCode.starts_with(row.Code); });
  return ship == std::end(kShips) ? kShips[0] : *ship;
}
std::string NavalBattleCfgData::GetShipShortCode(int missionID) const {
  // Missions count from 1 and the array from 0: mission 3 gives kShips[2], "CL". With six rows, 0
  // and 7 both give an empty text.
  return missionID >= 1 && missionID <= std::ssize(kShips) ? kShips[missionID - 1].Code : "";
}
std::string NavalBattleCfgData::GetWarshipCode(const std::string& warhipCode) const {
  return FindShip(warhipCode).Code;
}
// "CA_1" gives "Mogami"; an unknown code gives "Fubuki", from the first row.
std::string NavalBattleCfgData::GetWarshipPrefabName(const std::string& warhipCode) const {
  return FindShip(warhipCode).Model;
}
