/*
 * Checks how a fleet is laid out on the airfield, how far the camera may stand from it, and what
 * becomes of a fleet that another player's data describes. The fixture supplies small config files
 * and an empty scene, and the tests turn results into short strings so that order and numbers are
 * compared together.
 */
#include "app/scenes/Level3.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "hangar/airfield/AirportFleet.h"
#include "hangar/airfield/AirportViewSys.h"
#include "server/player/ProfileMgr.h"
#include "tests/config/ConfigFolder.h"
#include "tests/core/Fixtures.h"

/// All sections, of which only the sizes count.
static std::string Looks() {
  // The outer brace stays open here, so that the loop can append its sections before the last line
  // closes it.
  std::string text = R"({"airportPlaneScale": {"0": 1, "201": 2, "202": 2.9, "301": 3, "302": 4})";
  for (const char* section :
       {"planePrefab", "planeMaterial", "planeTexture", "planeShadow", "weaponName", "missilePrefab",
        "planeShadowDisplayScale", "hangarPlaneScale", "planeDisplayPosition", "planeDisplayRotation",
        "planeShadowDisplayPosition", "planeEngineFlamePosition", "planeEngineFlameScale",
        "planeShadowPositionDic_Hangar", "planeShadowScaleDic_Hangar", "planeShadowPositionDic_Airport",
        "planeShadowScaleDic_Airport", "planeDisplayPositionDic_Airport"}) {
    text += Format(", \"{0}\": {{}}", section);
  }
  return text + "}";
}

/// Planes 101 to 105 are small, 201 and 202 medium, 301 and 302 large.
struct Airfield : ConfigFolder {
  // The base is built first, so the files are in place before the scene opens and the profile is
  // reset.
  Airfield()
      : ConfigFolder{
            {"configfile/planeMiscCfg.json", Looks()},
            {"configfile/planeEtcInfo.json",
             R"({"101": {}, "102": {}, "103": {}, "104": {}, "105": {}, "201": {}, "202": {}, "301": {}, "302": {}})"},
            {"configfile/coatEtc.json", R"({"10101": {"plane": 101}, "10102": {"plane": 101}})"}} {
    OpenEmptyScene();
    ProfileMgr::Reset();
  }
  // This runs before the base is destroyed, so the old scene goes while its config is still there.
  ~Airfield() { OpenEmptyScene(); }
};

/// "103 (0, 15)": the planes in their order, across the runway and along it.
static std::string Parked(const std::vector<int>& ids, int leader) {
  std::vector<PlaneArrangementInfo> planes;
  // A leader of 0 matches no plane, which leaves the fleet without one.
  for (const int id : ids) planes.push_back({.planeId = id, .isLeader = id == leader});
  std::string text;
  for (const auto& plane : AirportPlanesArrangement::ArrangementPlanes(planes)) {
    text += Format("{0} ({1}, {2}) ", plane.planeId, plane.position.x, plane.position.z);
  }
  return text;
}

TEST_CASE_FIXTURE(Airfield, "a fleet stands in rows behind its leader, and the camera sees all of it") {
  CHECK(Parked({}, 0) == "");
  CHECK(Parked({301}, 0) == "301 (0, 0) ");
  // The leader comes first and farthest forward, whatever its place in the input. The rows are
  // centred along the runway: here they reach from 15 to -15, and in the mixed fleet from 72 to
  // -72.
  CHECK(Parked({101, 102, 103, 104, 105}, 103) == "103 (0, 15) 105 (-27, -3) 104 (-9, -15) 102 (9, -3) 101 (27, -15) ");
  CHECK(Parked({301, 101, 201, 302, 202}, 302) ==
        "302 (0, 72) 101 (-27, 30) 202 (-18, -24) 201 (18, -24) 301 (0, -72) ");

  const auto range = [](float length, float yaw, float tilt) {
    const Threshold range = AirportViewSys::RangeOf(length, yaw, tilt);
    return Format("{0:F0} {1:F0}", range.Min, range.Max);
  };
  // Seen along its length without tilt, a fleet of 80 gives a minimum of 40, half its length, and
  // one of 240 gives 120. The last case would give 4500 but stops at 500. Each maximum is one and
  // a half times the minimum.
  CHECK(range(80, 180, 0) == "40 60");
  CHECK(range(80, 180, 20) == "70 105");
  CHECK(range(240, 180, 0) == "120 180");
  CHECK(range(240, 90, 0) == "40 60");
  CHECK(range(9000, 0, 0) == "500 750");
}

TEST_CASE_FIXTURE(Airfield, "another player's fleet may have anything in it") {
  struct Case {
    const char* Fleet;
    const char* Planes;
  };
  // Planes that the config does not know, such as 999 and -5, are dropped, and the unreadable coat
  // "blue" becomes 0. If nothing is left, plane 101 stands there alone.
  for (const Case& c :
       {Case{R"({"101": 10102, "A10": "10102", "999": 1, "-5": 1, "201": "blue"})", "101:10102 102:0 201:0 "},
        {"{}", "101:0 "},
        {R"({"999": 1})", "101:0 "}}) {
    AirportFleet::EnterAirportFleet_OtherPlayer(Json::Parse(c.Fleet).Entries(), "<b>Eve</b>");
    std::string planes;
    for (const auto& plane : AirportFleet::DisplayPlanes()) planes += Format("{0}:{1} ", plane.planeId, plane.coatId);
    CHECK(planes == c.Planes);
    CHECK(AirportFleet::GetOwnerName() == "<b>Eve</b>");
    CHECK(Level3::NextLevel == "JCPD");
  }
  Dictionary many;
  // Added zeros make 5000 different keys for one number, as Add would throw on a repeated key. The
  // display stops at 100 planes.
  for (int i = 0; i < 5000; i++) many.Add("0" + std::string(i, '0') + "101", 0);
  AirportFleet::EnterAirportFleet_OtherPlayer(many, "");
  CHECK(AirportFleet::DisplayPlanes().size() == 100);
  Frame::Step(0);
}
