#include "platform/sdk/DesktopDevice.h"

#include <sys/sysinfo.h>
#include <sys/utsname.h>

#include "core/Identifys.h"
#include "engine/render/CardInfo.h"

Ref<Device>& Device::Inst() {
  static auto& device = *new Ref<Device>(New<DesktopDevice>());
  return device;
}

Dictionary DesktopDevice::Describe() const {
  utsname system{};
  uname(&system);
  struct sysinfo memory {};
  sysinfo(&memory);
  const auto card = CardInfo::Read();
  return {{"deviceModel", std::string(system.sysname) + " " + system.release},
          {"deviceName", system.machine},  // its real name may be its owner's
          {"deviceType", "Desktop"},
          {"batteryLevel", "-1"},
          {"batteryStatus", "Unknown"},
          {"deviceUId", Identifys::Anonymous(Identifys::DeviceId())},
          {"gDId", "0"},
          {"gDName", card.Name},
          {"gDVdr", card.Maker},
          {"gDVer", card.Version},
          {"gDVdrID", "0"},
          {"graphicsMemorySize", "0"},
          {"systemMemorySize", std::to_string(memory.totalram * memory.mem_unit >> 20)}};
}
