#include "dev/Stage.h"

#include "engine/asset/Bundle.h"
#include "engine/asset/Folders.h"
#include "engine/object/Scene.h"
#include "engine/type/Error.h"
#include "engine/ui/RawImage.h"

/// Pages and all that they are made of.
static Ref<Bundle> OpenPages() {
  static auto& opened = *new std::vector<Ref<Bundle>>;
  for (const char* name : {"ui/sprites", "ui/textures", "plane/display/texture", "ui/prefabs"}) {
    if (Bundle::Find(name)) continue;
    opened.push_back(LoadBundle(Folders::Shipped + "/" + Folders::Platform + "/" + name)->Bundle);
  }
  return Bundle::Find("ui/prefabs");
}

static Routine Open(std::string page, Value fields) {
  if (!Scenes::Find("Stage").Loaded) co_await Scenes::LoadAsync("Stage");
  const auto pages = OpenPages();
  const auto source = pages ? pages->Load<SceneObject>(page) : nullptr;
  if (!source) throw ArgumentError("There is no page \"" + page + "\".");

  // Pages that hide what lies behind them have this picture themselves.
  const auto back = FindObject("Canvas")->Find("Back");
  back->Get<RawImage>()->Texture = Bundle::Find("ui/textures")->Load<Texture>("Back");
  back->SetActive(!source->Find("Back"));
  const auto parent = FindObject("Canvas/UIParent");
  for (const auto& last : parent->Children()) DestroyNow(last);
  const auto opened = Instantiate(source, parent);
  const auto own = fields.Size() > 0 ? opened->Get(page) : nullptr;
  for (const auto& [name, value] : fields.Entries()) {
    const auto field = own ? FindField(TypeOf(*own), dynamic_cast<void*>(own.Get()), name.Text) : Found<Field>();
    if (!field) throw ArgumentError("The page \"" + page + "\" has no field \"" + name.Text + "\".");
    field.Member->Set(field.Object, value);
  }
}

TaskHandle Stage(const std::string& page, const Value& fields) { return Task::Run(Open(page, fields)); }
