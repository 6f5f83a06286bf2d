// What the app knows of itself and of the device that it runs on.
#pragma once

#include <string>

#include "engine/platform/platform.h"

namespace engine {

enum class RuntimePlatform { Android, IPhone, WindowsEditor, MacEditor, LinuxEditor, Linux };

// The numbers are sent to servers.
enum class DeviceKind { Unknown = 0, Handheld = 1, Console = 2, Desktop = 3 };

// Whatever the machine is, the game is told of an ordinary Android phone. Tests change what they need:
//
//   engine::Platform::Get<engine::AppFacts>().apiLevel = 25;
struct AppFacts {
  RuntimePlatform platform = RuntimePlatform::Android;
  int apiLevel = 33;
  bool isEditor = false;
  bool isHandheld = true;
  bool isDevelopment = false;

  std::string bundleId = "com.zorv.mine";
  std::string productName = "Lantern Hollow";
  std::string appVersion = "0.1.0";
  std::string engineName = "MineEngine";
  std::string engineVersion = "1.0";

  std::string deviceId = "5f1d0c7a9b3e4d62a8c04e71b6f2d935";
  std::string deviceModel = "Stand-in Phone 1";
  std::string deviceName = "Miner's phone";
  DeviceKind deviceKind = DeviceKind::Handheld;
  std::string processor = "ARM64";
  std::string graphics = "Software";
  int memoryMegabytes = 6144;

  std::string operatingSystem = "Android OS 13 / API-33 (SP1.250106)";
  // The system property "http.agent".
  std::string httpAgent = "Runtime/2.1.0 (Linux; U; Android 13; Stand-in Phone 1 Build/SP1.250106)";
  std::string deviceCulture = "en-US";
};

}  // namespace engine
