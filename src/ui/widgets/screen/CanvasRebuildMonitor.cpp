#include "ui/widgets/screen/CanvasRebuildMonitor.h"

#include "engine/text/Text.h"
#include "engine/ui/graphics/Canvas.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/Layout.h"

static void Tell(const SceneObject& object) {
  const auto graphic = object.Get<Graphic>();
  const auto canvas = graphic ? graphic->Canvas() : nullptr;
  Log::Info(Format("{0}引起{1}网格重建", object.Name, canvas ? canvas->Owner().Name : ""));
}

void CanvasRebuildMonitor::LateUpdate() {
  for (const auto& object : Layout::Waiting()) Tell(*object);
  for (const auto& graphic : Canvas::Waiting()) Tell(graphic->Owner());
}
