/*
 * Packs a small content folder, starts a Level4 on it for a room of two players, and checks how
 * many objects wait in the pools and which assets the level keeps. The order counts: the content
 * is packed and loaded first, then the room gets its mode and players, and last the level is added
 * and given one frame.
 */
#include <doctest/doctest.h>

#include "app/scenes/Level4.h"
#include "battle/presentation/effects/hits/ColorSmoke.h"
#include "battle/presentation/effects/hits/PlaneSmokeControl.h"
#include "battle/units/weapons/BulletMove.h"
#include "battle/units/weapons/DecoyOne.h"
#include "battle/units/weapons/FakeBullet.h"
#include "battle/units/weapons/MissileChunk.h"
#include "battle/units/weapons/MissileTrace.h"
#include "config/modes/GameMode.h"
#include "core/pool/GenericPoolManager.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "tests/ContentFolder.h"
#include "tests/core/Fixtures.h"

template <class T>
static int Waiting() {
  return ObjectPooling::GenericPoolManager<T>::Inst()->AvailableCount();
}

TEST_CASE("a battle begins with its pools filled and all planes loaded") {
  const ContentFolder content;
  content.Write("bundles.json", R"({"bundles": [{"name": "gameetc"}, {"name": "plane/playerprefab"},
      {"name": "plane/material"}, {"name": "glass/scene"}, {"name": "plane/model/lod2"}, {"name": "plane/model/lod3"},
      {"name": "ui/prefabs"}]})");
  // Writing out std::pair once gives the list its element type, which bare braces could not. The
  // first name is the file, the second the component in it, and they may differ: InstantBullet
  // carries a BulletMove, the type whose pool is counted below.
  for (const auto& [name, part] : {std::pair("GestureRecognizer", "DontDestroy"),
                                   {"InstantBullet", "BulletMove"},
                                   {"FakeBullet", "FakeBullet"},
                                   {"MissileTrace", "MissileTrace"},
                                   {"MissileChunk", "MissileChunk"},
                                   {"ColorSmoke", "ColorSmoke"},
                                   {"PlaneSmoke", "PlaneSmokeControl"},
                                   {"DecoyOne", "DecoyOne"}}) {
    content.Write("gameetc/" + std::string(name) + ".template.json",
                  R"({"name": "x", "parts": [{"is": ")" + std::string(part) + R"("}]})");
  }
  content.Write("plane/playerprefab/A10.template.json", R"({"name": "A10", "children": [
      {"name": "Model", "parts": [{"is": "PlaneMaterialLoader", "Lod1Path": "Small", "Lod2Path": "Tiny"}]}]})");
  content.Write("plane/material/A10.material.json", R"({"Shader": "Lit"})");
  content.Write("glass/scene/A10_Glass.material.json", R"({"Shader": "Glass"})");
  content.Write("plane/model/lod2/Small.template.json", R"({"name": "Small"})");
  content.Write("plane/model/lod3/Tiny.template.json", R"({"name": "Tiny"})");
  content.Write("ui/prefabs/Text.txt", "");
  // Pack answers with a list of texts that has to be empty. Nothing below can hold without the
  // content, so the test ends here otherwise.
  REQUIRE(content.Pack() == std::vector<std::string>());
  OpenEmptyScene();
  content.Load();

  GameRoomMgr::Inst()->GameMode = GameMode::REALTIME_ACT_BDB;
  const auto player = [](const std::string& userId, std::vector<int> planes) {
    // A vector<int> made from a size holds zeros, so each plane gets coat 0: {101, 102} goes with
    // {0, 0}.
    return Dictionary{{CloudMsgKey::UserId, userId},
                      {CloudMsgKey::PlaneIds, ToValue(planes)},
                      {CloudMsgKey::CoatIds, ToValue(std::vector<int>(planes.size()))}};
  };
  GameRoomMgr::Inst()->ActorsProperties = {player(RealtimeClient::UserId(), {101, 102}), player("other", {101})};
  const auto scene = SceneObject::Create("Level4");
  Level4& level = scene->Add<Level4>();
  Frame::Step();

  CHECK(FindObject("GestureRecognizer"));
  CHECK(Waiting<BulletMove>() == 15);
  CHECK(Waiting<FakeBullet>() == 0);
  CHECK(Waiting<MissileTrace>() == 8);
  CHECK(Waiting<MissileChunk>() == 8);
  CHECK(Waiting<ColorSmoke>() == 2);
  CHECK(Waiting<PlaneSmokeControl>() == 1);
  CHECK(Waiting<DecoyOne>() == 2);

  // Plane, paint and glass of each; the other player's also as it looks from far away.
  const Value loaded = FindField(TypeOf<Level4>(), &level, "_caches").Member->Get(&level);
  // Plane 101 counts once for each player, which makes three planes and 3 * 3 = 9 entries. Small
  // and Tiny, for the other player's plane, bring them to 11.
  CHECK(loaded.Size() == 3 * 3 + 2);
  // The right count could still include entries that hold nothing.
  CHECK(std::ranges::none_of(loaded.Items(), &Value::IsNone));
  // The room manager is a shared instance, so these players must not stay for later tests.
  GameRoomMgr::Inst()->ActorsProperties.clear();
}
