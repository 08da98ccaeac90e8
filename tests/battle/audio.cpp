/*
 * Checks how sounds and music are chosen, shared out and silenced, using a small packed content
 * folder. Each test first builds that content, which packs two clips and a table, loads them and
 * turns both player switches on. The tests then go from looking up ids in the table, through the
 * sharing of a limited number of sources, to the music with its fade and its mute. The clock's
 * scale and the player's settings are shared, so the tests put back or set anew what they depend
 * on.
 */
#include <doctest/doctest.h>

#include "battle/flow/BattleContext.h"
#include "battle/presentation/audio/AudioManager.h"
#include "battle/presentation/audio/BGMController.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/modes/GameMode.h"
#include "core/events/Messenger.h"
#include "engine/audio/AudioListener.h"
#include "engine/object/Clock.h"
#include "server/player/LocalSettings.h"
#include "server/player/ProfileMgr.h"
#include "tests/ContentFolder.h"
#include "tests/Heard.h"
#include "tests/Tone.h"
#include "tests/core/Fixtures.h"

namespace {

/// Content with two sounds.
struct Sounds {
  Sounds() {
    content.Write("bundles.json", R"({"bundles": [{"name": "audio"}]})");
    for (const char* clip : {"Engine", "Button"}) content.Write("audio/" + std::string(clip) + ".ogg", Tone(2));
    // The entries cover the forms a value can take: a clip alone, with a volume, with a further
    // field, "none" and nothing at all. Keys may end in a sound type, as in "101_fire", or in a
    // mode, as in "InGameMusic_4v4".
    content.Write("audio/AudioConfig.json", R"({"// planes": "Engine", "Loud": "Engine", "Soft": "Button,0.5,more",
        "101_fire": "Engine,0.7", "101_die": "none", "Silent": "",
        "InGameMusic": "Engine,0.6", "InGameMusic_4v4": "Button,0.4"})");
    REQUIRE(content.Pack() == std::vector<std::string>());
    OpenEmptyScene();
    content.Load();
    UnitsAudioHelper::LoadAudioConfigData();
    ProfileMgr::LocalSettings()->SoundOn = true;
    ProfileMgr::LocalSettings()->MusicOn = true;
  }
  const OwnFolder folder;
  const ContentFolder content;
};
using Audio = UnitsAudioHelper;

}  // namespace

TEST_CASE("sounds are named by ids, and obey the player's switch") {
  const Sounds sounds;
  CHECK(Audio::GetAudioPath("// planes").empty());
  CHECK(Audio::GetAudioPath("Soft") == "Button");
  CHECK(Audio::GetAudioVolume("Soft") == 0.5f);
  // No volume in the table means full volume.
  CHECK(Audio::GetAudioVolume("Loud") == 1);
  CHECK(Audio::GetAudioVolume("101", SoundType::fire) == 0.7f);

  const auto object = SceneObject::Create("Sounds");
  object->Add<AudioListener>();
  object->Add<AudioManager>();
  CHECK(Audio::PlayClip("101", {}, SoundType::fire) > 0);
  Heard log;
  // "none" and an empty value are silence on purpose: they give -1 like a failure, but leave
  // nothing in the log.
  for (const int play : {Audio::PlayClip("101", {}, SoundType::die), Audio::PlayClip("Silent", object)}) {
    CHECK(play == -1);
  }
  CHECK(Audio::PlayeUIClip("Soft"));
  CHECK(log.Take().empty());
  CHECK(Audio::PlayClip("Unknown", glm::vec3(0)) == -1);
  CHECK(!Audio::PlayeUIClip("Unknown"));
  // Two calls asked for the unknown id, yet it is reported once.
  CHECK(log.Take() == std::vector<std::string>{"The table AudioConfig has no sound \"Unknown\"."});
  ProfileMgr::LocalSettings()->SoundOn = false;
  CHECK(!Audio::PlayeUIClip("Soft"));
  CHECK(Audio::PlayClip("Loud", glm::vec3(0)) == -1);
}

TEST_CASE("six sources of a clip are taken in turn") {
  const Sounds sounds;
  const auto object = SceneObject::Create("Sounds");
  object->Add<AudioListener>();
  AudioManager& manager = object->Add<AudioManager>();
  const auto play = [&] { return manager.PlayClip("Engine", glm::vec3(0), 1); };
  const auto placeOf = [&](int id) {  // among the six; -1 once it plays something else
    const auto found = manager.GetAudioSourceList({id});
    return found.empty() ? -1 : found[0]->Owner().SiblingIndex();
  };

  std::vector<int> ids;
  for (int i = 0; i < 8; i++) ids.push_back(play());
  std::vector<int> places;
  for (const int id : ids) places.push_back(placeOf(id));
  // The seventh and eighth sounds take over places 1 and 2, so the ids of the second and third no
  // longer find a source.
  CHECK(places == std::vector{0, -1, -1, 3, 4, 5, 1, 2});
  // Place 1 now plays `ids[6]`, which an outdated id must not stop.
  manager.StopClip(ids[1]);  // long since another sound
  CHECK(manager.GetAudioSourceList({ids[6]})[0]->IsActive());
  manager.StopClip(ids[4]);
  // The source just stopped is free and goes first; after it the turn resumes at 3, the place
  // after the last one taken over.
  CHECK(placeOf(play()) == 4);
  CHECK(placeOf(play()) == 3);

  const auto plane = SceneObject::Create("plane");
  const int followed = manager.PlayClip("Button", plane, 1), blast = manager.PlayClip("Button", glm::vec3(0, 0, 30), 1);
  plane->SetPosition({0, 0, 70});
  object->SetPosition({500, 0, 0});  // the listener flies on
  Frame::Step(0.01);
  // The sound started on the plane moves with it to 70, while the one started at a point stays at
  // 30. Neither may shift with the manager's object, which has moved by 500.
  for (const auto& [id, place] : {std::pair(followed, 70.f), {blast, 30.f}}) {
    CHECK(glm::distance(manager.GetAudioSourceList({id})[0]->Owner().Position(), {0, 0, place}) < 0.01f);
  }
}

TEST_CASE("music fades out in real time, and its switch only mutes it") {
  const Sounds sounds;
  const auto object = SceneObject::Create("Music");
  AudioSource& source = object->Add<AudioSource>();
  BGMController& music = object->Add<BGMController>();
  // The tutorial has no entry of its own in the table and falls back to plain "InGameMusic". It
  // comes last, which is why the volume below is 0.6.
  for (const auto& [mode, clip] : {std::pair(GameMode::REALTIME_VER_4V4, "Button"), {GameMode::TUTORIAL, "Engine"}}) {
    BattleContext::GameMode = mode;
    music.PlayInGameMusic();
    CHECK(source.Clip->Name == clip);
  }
  CHECK(source.Volume == 0.6f);

  // Game time all but stands still, so a fade that ran on it would not get anywhere in 75 frames.
  Clock::Scale = 1e-5f;
  music.FadeOut();
  for (int i = 0; i < 75; i++) Frame::Step(0.01);
  // Half of 0.6 is left after 0.75 real seconds. doctest scales its epsilon by one plus the value,
  // so about 0.065 either way is accepted.
  CHECK(source.Volume == doctest::Approx(0.3).epsilon(0.05));
  music.PlayInGameMusic();
  // Had the fade survived the restart, this step would lower the volume again.
  Frame::Step(0.1);
  CHECK(source.Volume == 0.6f);
  Clock::Scale = 1;

  ProfileMgr::LocalSettings()->MusicOn = false;
  CHECK(source.Mute);
  // Muted music keeps running, so switching it on again needs no restart.
  CHECK(source.IsPlaying());
  ProfileMgr::LocalSettings()->MusicOn = true;
  CHECK(!source.Mute);
}
