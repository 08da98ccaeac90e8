/*
 * Follows content on its way from JSON and text files through packing into archives, and from
 * there through bundles to typed assets, templates and scenes. The smaller cases build an archive
 * in memory with BundleOf and read complaints through LogWatch; the later ones write a
 * ContentFolder, pack it and load the shipped result. Lamp and LampSettings are the classes that
 * the files fill in. The log switch, the opened resources and the scene source belong to the whole
 * program, so the order of steps within a case matters.
 */
#include "tests/engine/asset.h"

#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>
#include <zip.h>

#include <fstream>

#include "core/content/StreamingAssetsManifest.h"
#include "engine/asset/Bundle.h"
#include "engine/asset/Des.h"
#include "engine/asset/Json.h"
#include "engine/asset/Resources.h"
#include "engine/net/Threads.h"
#include "engine/object/Frame.h"
#include "engine/type/Error.h"
#include "tests/ContentFolder.h"

namespace fs = std::filesystem;

// Found stays null when there is no child "Inner", as in the template Bulb. The test of templates
// relies on this to see when Validate runs.
void Lamp::Validate() {
  if (const auto child = Owner().Find("Inner")) Found = child->Get<Lamp>();
}

namespace {

/// What is logged about the bundle "test" while it lives.
struct LogWatch {
  // The listener holds this object's address, so it has to be removed before the object goes.
  // Fields are built in the order of their declaration, so texts exists before Listen gets the
  // callback that fills it.
  LogWatch()
      : number(Log::Listen([this](const Log::Entry& entry) {
          if (entry.Text.starts_with("test/")) texts.push_back(entry.Text);
        })) {}
  ~LogWatch() { Log::Unlisten(number); }
  std::vector<std::string> texts;
  int number;
};

// The second argument of LoadBundle is the name that messages begin with. LogWatch filters by
// "test/", so a bundle loaded under another name would go unnoticed there.
Ref<Bundle> BundleOf(const std::vector<Archive::Content>& files, std::string_view comment = "test") {
  return LoadBundle(Archive::Make(files, comment), "test")->Bundle;
}

}  // namespace

TEST_CASE("the cipher is the one that servers use") {
  std::string hex;
  // The bytes are taken as unsigned because a negative char would be widened with leading ones: EE
  // would print as FFFFFFEE and be cut to "FF". The 10 characters of the text come out as 16
  // bytes, thus 32 digits.
  for (const unsigned char byte : Des::Encipher(R"({"code":0})", "12345678")) {
    char digits[3];
    std::snprintf(digits, sizeof digits, "%02X", byte);
    hex += digits;
  }
  CHECK(hex == "EEDEBF9768252EB5884F86E39E315821");
  // Long texts are deciphered in several pieces.
  std::string text;
  // Strings the numbers together as "01234567891011...", so pieces that are lost or swapped change
  // the text. It stops after 185185 with 1,000,006 characters, which is no multiple of 8, so the
  // end has to be filled up and cut off again.
  for (int i = 0; text.size() < 1'000'003; i++) text += std::to_string(i);
  const std::string enciphered = Des::Encipher(text, "key");
  // A key shorter than eight characters is filled up with the digit 0, so "key" and "key00000" are
  // the same key.
  CHECK(Des::Decipher(enciphered, "key00000") == text);
  // A wrong key must end in an error, not in a garbled text. Empty input is an error as well.
  CHECK_THROWS_AS(Des::Decipher(enciphered, "other"), FormatError);
  CHECK_THROWS_AS(Des::Decipher("", "key"), FormatError);
}

TEST_CASE("a template is built from its file") {
  // References in a template are paths from its root, not from the object that holds the part: the
  // "." in Arm/Inner therefore means Post. "Bulb" is no path in Post but another template of the
  // same bundle. Where the field is a Ref<Lamp>, the path leads to the Lamp of the object it
  // names.
  const auto bundle = BundleOf({
      {"Post.template.json",
       R"({"name": "Post", "tag": "Street", "layer": 3, "position": [1, 2, 3], "angles": [0, 90, 0],
        "parts": [{"is": "Lamp", "Label": "outer", "Light": "#FF0000", "Next": "Arm/Inner", "Spare": "Bulb",
                   "Targets": [".", "Arm"],
                   "Stages": [{"Seconds": 2, "Mode": "Blinking", "Message": "texts/On"}, {}]}],
        "children": [{"name": "Arm", "active": false, "children": [
                       {"name": "Inner", "parts": [{"is": "Lamp", "enabled": false, "Next": "."}]}]},
                     {"name": "Inner", "parts": [{"is": "Lamp"}]}]})"},
      {"Bulb.template.json", R"({"name": "Bulb", "parts": [{"is": "Lamp", "Next": "Post"}]})"},
      {"texts/On.txt", "on\r\n\xff"},
  });
  REQUIRE(bundle);
  const auto post = bundle->Load<SceneObject>("Post");
  REQUIRE(post);
  CHECK(post->Tag == "Street");
  CHECK(post->Layer == 3);
  CHECK(post->LocalPosition() == glm::vec3(1, 2, 3));
  CHECK(post->LocalEuler().y == doctest::Approx(90));
  // The file doesn't switch Post off; a template counts as inactive until it is instantiated.
  CHECK(!post->Active());

  const auto lamp = post->Get<Lamp>();
  REQUIRE(lamp);
  CHECK(lamp->Label == "outer");
  CHECK(lamp->Light == Color{1, 0, 0, 1});
  REQUIRE(lamp->Stages.size() == 2);
  CHECK(lamp->Stages[0].Mode == LampMode::Blinking);
  // The line ending and the byte FF, which is not valid UTF-8, come through unchanged.
  CHECK(lamp->Stages[0].Message->Text == "on\r\n\xff");
  // The second stage is written as {} and so keeps the default of LampStage.
  CHECK(lamp->Stages[1].Seconds == 1);
  CHECK(lamp->Targets == std::vector<Ref<SceneObject>>{post, post->Find("Arm")});
  const auto inner = post->Find("Arm/Inner")->Get<Lamp>();
  CHECK(lamp->Next == inner);
  CHECK(!inner->Enabled());
  CHECK(inner->Next == lamp);
  CHECK(!post->Find("Arm")->ActiveSelf());
  // Nothing here calls Validate, so Found is set only if building the template does it, and does
  // it after the children exist.
  CHECK(lamp->Found == post->Find("Inner")->Get<Lamp>());

  // Two templates that refer to each other.
  CHECK(lamp->Spare == bundle->Load<SceneObject>("Bulb"));
  // Building Post asks for Bulb, and Bulb asks for Post again. This ends, and both sides meet,
  // only if the second request gets the object already begun instead of a new one.
  CHECK(lamp->Spare->Get<Lamp>()->Next == lamp);
  // Asking for a component type by a template's name gives that component of its root.
  CHECK(bundle->Load<Lamp>("Bulb") == lamp->Spare->Get<Lamp>());
  const auto copy = Instantiate(post);
  // References that point inside the copied tree are turned to the copy. If they weren't, the
  // copy's Next would still be the Lamp in the template.
  CHECK(copy->Get<Lamp>()->Next == copy->Find("Arm/Inner")->Get<Lamp>());
  DestroyNow(copy);
}

// Each case puts one faulty part in front of a good Lamp labelled "after". The root has an unknown
// field as well, so every run should log two texts, the root's first and then the part's.
TEST_CASE("what is wrong in a file is told with its place, and the rest is built") {
  const struct {
    const char* part;
    const char* problem;
  } cases[] = {
      {R"({"is": "Lump"})", "Post/Arm, Lump: There is no class \"Lump\""},
      {R"({"is": "Lamp", "Lable": "x"})", "Post/Arm, Lamp: Lamp has no field \"Lable\""},
      {R"({"is": "Lamp", "Stages": [{}, {"Sekunden": 1}]})",
       "Post/Arm, Lamp.Stages[1]: LampStage has no field \"Sekunden\""},
      {R"({"is": "Lamp", "Stages": [{"Seconds": "soon"}]})",
       "Post/Arm, Lamp.Stages[0].Seconds: The field Seconds takes float, not \"soon\""},
      {R"({"is": "Lamp", "Stages": [{"Mode": "Dark"}]})",
       "Post/Arm, Lamp.Stages[0].Mode: The field Mode takes LampMode, not \"Dark\""},
      {R"({"is": "Lamp", "enabled": "maybe"})", "Post/Arm, Lamp.enabled: \"maybe\" (Text) can't be read as bool"},
      {R"({"is": "Lamp", "Next": "Arm/Nobody"})", "Post/Arm, Lamp.Next: there is no Lamp \"Arm/Nobody\""},
      {R"({"is": "Lamp", "Targets": "Arm"})",
       "Post/Arm, Lamp.Targets: The field Targets takes std.vector<Ref<SceneObject>"},
  };
  for (const auto& [part, problem] : cases) {
    CAPTURE(part);
    const LogWatch log;
    const auto bundle = BundleOf({{"Post.template.json", R"({"name": "Post", "colour": 1, "children": [
        {"name": "Arm", "parts": [)" + std::string(part) + R"(, {"is": "Lamp", "Label": "after"}]}]})"}});
    const auto post = bundle->Load<SceneObject>("Post");
    REQUIRE(post);
    // The last Lamp is taken because the faulty part may or may not have left one before it:
    // "Lump" names no class and gives none.
    CHECK(post->Find("Arm")->GetAll<Lamp>().back()->Label == "after");
    REQUIRE(log.texts.size() == 2);
    CHECK(log.texts[0].find("test/Post.template.json: Post: objects have no \"colour\"") == 0);
    INFO(log.texts[1]);
    // Comparing find with 0 asks for a beginning, not for the whole text. The expected problem may
    // therefore stop early, as the last case does inside the name of the type.
    CHECK(log.texts[1].find("test/Post.template.json: " + std::string(problem)) == 0);
  }
}

TEST_CASE("a file that can't be read at all gives nothing, and says so") {
  // The texts are nothing at all, broken JSON, and two that are valid JSON but no object. A file
  // of either kind needs an object at its top.
  for (const char* text : {"", "{\"name\": \"Post\",\n oops}", "[]", "5"}) {
    CAPTURE(text);
    const LogWatch log;
    const auto bundle = BundleOf({{"Post.template.json", text}, {"LampSettings.settings.json", text}});
    CHECK(!bundle->Load<SceneObject>("Post"));
    CHECK(!bundle->Load<LampSettings>("LampSettings"));
    // One message for each of the two loads, so a file that fails is neither silent nor reported
    // twice.
    REQUIRE(log.texts.size() == 2);
    CHECK(log.texts[0].starts_with("test/Post.template.json"));
  }
}

TEST_CASE("a bundle gives its assets, from memory and from a file") {
  const std::string archive =
      Archive::Make({{"A(1).txt", "one"},
                     {"A(1).b.txt", "two"},
                     {"deep/Lamps.settings.json", R"({"is": "LampSettings", "Count": 5, "Model": "Post"})"},
                     {"Post.template.json", R"({"parts": [{"is": "Lamp"}]})"},
                     {"LampSettings.settings.json", "{}"},
                     {"Odd.settings.json", "{}"}},
                    "test");
  const ContentFolder folder;
  folder.Write("bundle", archive);
  // Runs the same checks on the archive held in memory and on the one read from a file, as both
  // ways must behave alike.
  for (const auto& load : {LoadBundle(archive, "memory"), LoadBundle((folder.root / "content/bundle").string())}) {
    REQUIRE(load->Done);
    const auto bundle = load->Bundle;
    REQUIRE(bundle);
    CHECK(bundle->Load<TextAsset>("A(1)")->Text == "one");
    // The same asset comes back whichever type it is asked for by. A type that doesn't fit gives
    // null, and so does a name in the wrong case.
    CHECK(bundle->Load<TextAsset>("A(1)") == bundle->Load<Asset>("A(1)"));
    CHECK(!bundle->Load<LampSettings>("A(1)"));
    CHECK(!bundle->Load<TextAsset>("a(1)"));
    // An asset's name is its path without the last ending, so "A(1).b.txt" is "A(1).b" and doesn't
    // clash with "A(1)".
    CHECK(bundle->LoadAll<TextAsset>().size() == 2);
    // Here the argument is a folder, and only the settings file lies in it.
    CHECK(bundle->LoadAll<Asset>("deep").size() == 1);
    const auto lamps = bundle->Load<LampSettings>("deep/Lamps");
    CHECK(lamps->Count == 5);
    // The file sets no Title, so this is the default of the class; the asset's own name is its
    // path, as the next line shows.
    CHECK(lamps->Title == "Lamps");
    CHECK(lamps->Name == "deep/Lamps");
    CHECK(lamps->Model == bundle->Load<SceneObject>("Post")->Get<Lamp>());
    // This file has no "is", so its name tells the class. Its empty object leaves Count at 3.
    // "Odd" has no "is" either and names no class, hence the null below.
    CHECK(bundle->Load<LampSettings>("LampSettings")->Count == 3);
    CHECK(!bundle->Load<Asset>("Odd"));

    const auto later = bundle->LoadAsync<TextAsset>("A(1).b");
    CHECK(!later->Done);
    // Results of asynchronous loading are handed over here, on the calling thread. Before that,
    // Done stays false even if the asset could be had at once.
    DeliverPosted();
    CHECK(later->Done);
    CHECK(later->Result.As<TextAsset>()->Text == "two");

    const auto kept = bundle->Load<TextAsset>("A(1)");
    // With false the bundle gives nothing more, but assets already loaded live on. With true, as
    // after the loop, they are destroyed and references to them read as null.
    bundle->Unload(false);
    CHECK(kept);
    CHECK(!bundle->Load<TextAsset>("A(1)"));
  }
  const auto bundle = LoadBundle(archive, "memory")->Bundle;
  const auto gone = bundle->Load<TextAsset>("A(1)");
  bundle->Unload(true);
  CHECK(!gone);
}

TEST_CASE("assets that nobody uses are released") {
  // A and B refer to each other, and A to itself, so counting references alone would never free
  // them. C holds Text through its root's Lamp, while the Lamp that is kept below sits on C's
  // child.
  const auto bundle = BundleOf({{"Text.txt", ""},
                                {"A.template.json", R"({"parts": [{"is": "Lamp", "Next": "B", "Spare": "."}]})"},
                                {"B.template.json", R"({"parts": [{"is": "Lamp", "Next": "A"}]})"},
                                {"C.template.json", R"({"parts": [{"is": "Lamp", "Stages": [{"Message": "Text"}]}],
                                                        "children": [{"parts": [{"is": "Lamp"}]}]})"}});
  // Weak references watch the assets without keeping them; a Ref here would keep A and B from
  // being released.
  const Weak<Lamp> a = bundle->Load<Lamp>("A"), b = bundle->Load<Lamp>("B");
  const Weak<TextAsset> text = bundle->Load<TextAsset>("Text");
  Ref<Lamp> inner = bundle->Load<SceneObject>("C")->GetAllInChildren<Lamp>(true).back();
  bundle->Unload(false);
  // Unloading with false frees nothing by itself, so A is still there until the release is asked
  // for.
  CHECK(a);

  // Two that hold each other go; a part that is held keeps the whole, and what that refers to.
  CHECK(ReleaseUnusedAssets()->Done);
  CHECK(!a);
  CHECK(!b);
  CHECK(text);
  // Holding the child's Lamp keeps the whole of C, and through its root the text too. Once inner
  // is cleared, the next release takes both.
  CHECK(inner->Owner().Root()->Get<Lamp>()->Stages[0].Message == text.Get());
  inner = nullptr;
  ReleaseUnusedAssets();
  CHECK(!text);
}

/// A zip file as other programs write it.
static std::string CompressedArchive() {
  // The process id keeps test runs that go on at the same time from writing to one file.
  const fs::path path = fs::temp_directory_path() / ("compressed" + std::to_string(getpid()));
  zip_t* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
  const std::string zeros(1'000'000, 0);
  // libzip reads the buffer when the archive is closed, and the last 0 of the source says that it
  // must not free it. So zeros has to live until zip_close. Entries are compressed by default,
  // which the bundle loader refuses.
  zip_file_add(archive, "zeros.txt", zip_source_buffer(archive, zeros.data(), zeros.size(), 0), 0);
  zip_close(archive);
  std::ifstream file(path, std::ios::binary);
  std::string bytes{std::istreambuf_iterator<char>(file), {}};
  fs::remove(path);
  return bytes;
}

TEST_CASE("a damaged or hostile archive does no harm") {
  const std::string good = Archive::Make({{"../../up.txt", "text"}, {"b.txt", std::string(1000, 'b')}}, "test");
  // The loads below would each log their error. The switch is shared by the whole program and has
  // to be turned on again at the end, or later tests that count messages would find none.
  Log::Enabled = false;
  CHECK(!LoadBundle("/no/such/file")->Bundle);
  CHECK(!LoadBundle("", "empty")->Bundle);
  CHECK(!LoadBundle(CompressedArchive(), "compressed")->Bundle);
  // Cuts the archive after 1, 8, 15 bytes and so on; no beginning of an archive may pass for a
  // whole one.
  for (size_t length = 1; length < good.size(); length += 7) CHECK(!LoadBundle(good.substr(0, length), "cut")->Bundle);
  // A name is only a name.
  CHECK(LoadBundle(good, "good")->Bundle->Load<TextAsset>("../../up")->Text == "text");
  // Whatever byte is wrong: either an error, or the right text.
  for (size_t at = 0; at < good.size(); at++) {
    std::string damaged = good;
    // Flips two bits, so the byte always changes: a 'b' of the text, 62, becomes 23, which is '#'.
    damaged[at] ^= 0x41;
    const auto bundle = LoadBundle(damaged, "damaged")->Bundle;
    // Three outcomes are allowed: no bundle, a bundle without "b", or the complete text. What must
    // not happen is a text with the damage in it.
    const auto text = bundle ? bundle->Load<TextAsset>("b") : nullptr;
    if (text) CHECK(text->Text == std::string(1000, 'b'));
  }
  Log::Enabled = true;
}

TEST_CASE("content is packed, shipped and loaded again") {
  const ContentFolder folder;
  folder.Write("bundles.json", R"({"version": "1.2", "versionCode": 12, "packs": ["Extra"], "bundles": [
      {"name": "encrypted/texts"}, {"name": "lamps", "needs": ["encrypted/texts"]}, {"name": "scene/hill"}]})");
  folder.Write("scene/hill/Hill.scene.json", R"([{"name": "Top"}])");
  folder.Write("encrypted/texts/Hello.txt", "hello");
  folder.Write("lamps/One.template.json",
               R"({"name": "One", "parts": [{"is": "Lamp", "Stages": [{"Message": "Hello"}]}]})");
  folder.Write("Extra/a/b.bin", "b");
  folder.Write("resources/Street.scene.json", R"([{"name": "Canvas", "children": [{"name": "Post"}]},
      {"name": "Other", "parts": [{"is": "Lamp", "Spare": "Canvas/Post"}]}])");
  // Pack returns the problems it found, so an empty list means success.
  REQUIRE(folder.Pack() == std::vector<std::string>());

  const Value manifest = Json::Parse(folder.Shipped("Android/Android"));
  std::vector<std::string> keys;
  for (const auto& [key, value] : *manifest.As<DictionaryRef>()) keys.push_back(key.Text);
  // The keys are compared in the order in which they stand in the manifest, not sorted.
  CHECK(keys == std::vector<std::string>{"Builder", "Builds", "BuildTime", "Platform", "EngineVersion", "Version",
                                         "VersionCode"});
  CHECK(manifest["VersionCode"] == Value(int64_t{12}));
  // Builds follows the list in bundles.json, so index 1 is its second bundle, and the Dependency
  // comes from its "needs".
  CHECK(manifest["Builds"][1]["AssetBundleName"].Text() == "lamps");
  CHECK(manifest["Builds"][1]["Dependency"][0].Text() == "encrypted/texts");

  // The encrypted one is no archive until it is deciphered.
  const std::string texts = folder.Shipped("Android/encrypted/texts");
  CHECK(!LoadBundle(texts, "texts")->Bundle);
  const auto needed = LoadBundle(Des::Decipher(texts, "TestKey"), "texts")->Bundle;
  const auto lamps = LoadBundle((folder.root / "shipped/Android/lamps").string())->Bundle;
  // "Hello" isn't in the bundle of lamps; the name is found in the one loaded before it. needed
  // therefore has to be loaded first and held until the template is built.
  CHECK(lamps->Load<Lamp>("One")->Stages[0].Message == needed->Load<TextAsset>("Hello"));

  Resources::Open((folder.root / "shipped/resources").string());
  const auto shipped = Resources::Load<GameFramework::StreamingAssetsManifest>("StreamingAssetsManifest");
  // A pack such as Extra is listed by its own name and not by the files in it, while the bundles
  // stand with their platform's folder.
  CHECK(shipped->Paths == std::vector<std::string>{"Android/Android", "Android/encrypted/texts", "Android/lamps",
                                                   "Android/scene/hill", "Extra"});
  Scenes::Source = Resources::FindScene;
  Scenes::Load("Street");
  // Loading takes effect in a frame, so the objects are looked for after this step.
  Frame::Step();
  // A scene has several roots, so a path in it begins with the name of a root: "Canvas/Post" is
  // found from a part on "Other".
  CHECK(FindObject("Other")->Get<Lamp>()->Spare == FindObject("Canvas/Post"));
  CHECK(!Scenes::Source("Nowhere"));
  CHECK(!Scenes::Source("Hill"));
  // The scene lies in a bundle of its own, so Source finds it only from here on. The variable
  // holds that bundle while the scene is asked for.
  const auto hill = LoadBundle((folder.root / "shipped/Android/scene/hill").string())->Bundle;
  CHECK(Scenes::Source("Hill")().front()->Name == "Top");

  // What is prepared waits for its loading, unless another scene is loaded.
  const auto isReady = [](const char* name) {
    const auto build = Scenes::Source(name);
    return build().front() == build().front();
  };
  for (const char* name : {"Street", "Hill", "Nowhere"}) Resources::PrepareScene(name);
  CHECK(isReady("Street"));
  // The first request took the prepared scene out, so the second builds anew. Taking Street also
  // dropped what was prepared for Hill. "Nowhere" shows that preparing an unknown scene is
  // harmless to the others.
  CHECK_FALSE(isReady("Street"));
  CHECK_FALSE(isReady("Hill"));

  // Packed again, only what has changed is written, and what is gone is removed.
  const auto written = [&](const char* path) { return fs::last_write_time(folder.root / "shipped" / path); };
  const auto before = written("Android/encrypted/texts");
  folder.Write("bundles.json", R"({"bundles": [{"name": "encrypted/texts"}]})");
  CHECK(folder.Pack().empty());
  CHECK(written("Android/encrypted/texts") == before);
  CHECK(!fs::exists(folder.root / "shipped/Android/lamps"));
}

TEST_CASE("clients that start together pack the content without getting in each other's way") {
  const ContentFolder folder;
  std::string bundles;
  for (int i = 0; i < 30; i++) {
    const std::string name = "texts" + std::to_string(i);
    folder.Write(name + "/Text.txt", name);
    // A comma goes before every name but the first, as JSON allows none after the last.
    bundles += std::string(i ? ", " : "") + R"({"name": ")" + name + "\"}";
  }
  folder.Write("bundles.json", R"({"bundles": [)" + bundles + "]}");
  std::vector<pid_t> others(4);
  for (pid_t& other : others) {
    other = fork();
    // The child leaves by _exit, which runs no destructors and no further tests: folder stays the
    // parent's, and the others can go on working in it.
    if (other == 0) _exit(folder.Pack().empty() ? 0 : 1);
  }
  for (const pid_t other : others) {
    int status = 0;
    waitpid(other, &status, 0);
    // The status is 0 only if the child ended by itself with code 0; a crash or a reported problem
    // gives another value.
    CHECK(status == 0);
  }
}

TEST_CASE("content that would fail later is refused with its file") {
  // Each case has one fault and expects exactly one problem. Where a and b need each other, only
  // a's need is reported, because a does stand before b.
  const struct {
    const char* bundles;
    const char* file;
    const char* text;
    const char* problem;
  } cases[] = {
      {R"([{"name": "a"})", "a/x.txt", "",
       "bundles.json, line 1, column 27: Missing a comma or ']' after an array element."},
      {R"([{"name": "a_b"}])", "a_b/x.txt", "", "bundles.json: the name \"a_b\" contains \"_\""},
      {R"([{"name": "a"}])", "a/x.wrong", "", "a/x.wrong: nothing reads files with this ending"},
      {R"([{"name": "a"}])", "a/one.lua", "", "a/one.txt: \"one.lua\" has the same name as an asset"},
      {R"([{"name": "a"}])", "a/prices.json", "{\n  \"1\": 5,\n}",
       "a/prices.json, line 3, column 1: Missing a name for object member."},
      {R"([{"name": "a"}])", "a/ships.xml", "<ships>", "a/ships.xml, line 1, column 7: Start-end tags mismatch."},
      {R"([{"name": "a", "needs": ["b"]}, {"name": "b", "needs": ["a"]}])", "b/x.txt", "",
       "bundles.json: \"a\" needs \"b\", which does not stand before it"},
      {R"([{"name": "a"}])", "a/x.template.json", R"({"parts": [{"is": "Lamp", "Spare": "Nowhere"}]})",
       "a/x.template.json: Lamp.Spare: there is no SceneObject \"Nowhere\""},
      {R"([{"name": "a"}])", "a/x.settings.json", R"({"is": "LampSettings", "Number": 1})",
       "a/x.settings.json: LampSettings has no field \"Number\" that files may set"},
  };
  for (const auto& [bundles, file, text, problem] : cases) {
    const ContentFolder folder;
    // The text put in front is 12 characters long and counts in the columns. In the first case 14
    // characters of the list follow, so the brace that stands where a comma or ']' was due is at
    // column 27.
    folder.Write("bundles.json", R"({"bundles": )" + std::string(bundles) + "}");
    // Gives the folder "a" a valid asset in every case, and is the one that "one.lua" collides
    // with.
    folder.Write("a/one.txt", "");
    folder.Write(file, text);
    const auto problems = folder.Pack();
    REQUIRE(problems.size() == 1);
    // The expected text starts with the file's path, so joining it to the content folder gives the
    // whole message.
    CHECK(problems[0] == (folder.root / "content" / problem).string());
  }

  // Only the list of bundles knows that a table names assets and texts.
  const ContentFolder folder;
  // In the patterns {0} is the entry's value and {1} its key. Entry 101 with "J7" asks for
  // planes/J7, planes/J7_Far and languages/Name_101, which exist. Entry 102 with "A10" lacks its
  // _Far and its Name_102. The empty column name means that the table has no columns and its
  // entries stand at the top.
  folder.Write("bundles.json", R"({"bundles": [{"name": "languages"}, {"name": "tables"}, {"name": "planes"}],
    "named": {"tables/planes.json": {"model": ["planes/{0}", "planes/{0}_Far", "languages/Name_{1}"]}, "tables/sounds.json": {"": ["planes/{0}"]}}})");
  folder.Write("languages/planes.texts.json", R"({"Name_101": {}})");
  folder.Write("tables/planes.json", R"({"model": {"101": "J7", "102": "A10"}, "speed": {"101": 3}})");
  // Only the part before the comma is put in for {0}: "J7,0.5" asks for planes/J7, "Bang,1" for
  // planes/Bang. The key that begins with slashes is a remark and is not checked.
  folder.Write("tables/sounds.json", R"({"// planes": "", "Engine": "J7,0.5", "Gun": "Bang,1"})");
  for (const char* model : {"J7", "J7_Far", "A10"}) folder.Write(std::string("planes/") + model + ".txt", "");
  const auto problems = folder.Pack();
  const char* const missing[] = {"planes.json: 102 of \"model\" needs \"planes/A10_Far\", which is missing",
                                 "planes.json: 102 of \"model\" needs \"languages/Name_102\", which is missing",
                                 "sounds.json: Gun of \"\" needs \"planes/Bang\", which is missing"};
  REQUIRE(problems.size() == std::size(missing));
  // Only the end is compared because the messages begin with the folder's path, but their order
  // must be the one given.
  for (size_t i = 0; i < problems.size(); i++) CHECK(problems[i].ends_with(missing[i]));
}
