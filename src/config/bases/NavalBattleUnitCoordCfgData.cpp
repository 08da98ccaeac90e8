/*
 * Loads named places of naval battles, each a position and a rotation, from XML and returns them
 * by id.
 */
#include "config/bases/NavalBattleUnitCoordCfgData.h"

#include "config/DataUtil.h"
#include "config/XmlRows.h"
#include "engine/object/Maths.h"

static glm::vec3 ReadVector(const Xml& element) {
  const auto numbers = DataUtil::ParseFloatList(element.Text, ',');
  // Fewer than three numbers are an error; more are ignored, so "1,2,3,4" gives (1, 2, 3).
  if (numbers.size() < 3) throw FormatError("\"" + element.Text + "\" is no vector like \"1,2,3\".");
  return {numbers[0], numbers[1], numbers[2]};
}

void NavalBattleUnitCoordCfgData::LoadConfig() {
  _dic.clear();
  const XmlRows file("navalBattleUnitCoord");
  file.Each(file.Root, [&](const Xml& row) {
    // The file gives the rotation as three Euler angles, which become a quaternion here.
    _dic[row.Read("id")] = {ReadVector(row.Child("pos")), Euler(ReadVector(row.Child("rot")))};
  });
}

// An unknown id gives position zero and no rotation.
NavalBattleUnitCoord NavalBattleUnitCoordCfgData::GetCoord(const std::string& id) const {
  const auto coord = _dic.find(id);
  return coord == _dic.end() ? NavalBattleUnitCoord() : coord->second;
}
