#include <benchmark/benchmark.h>

#include "engine/base/log.h"
#include "engine/system/application.h"
#include "save/save_file.h"
#include "values/xml_utils.h"

namespace Corvane {

/// A state with as many records as a player of some months has.
static XmlDocument LongPlayedState() {
  auto document = std::make_unique<pugi::xml_document>();
  pugi::xml_node root = document->append_child("root");
  XmlUtils::AddAttrValue(root, "version", 17);
  for (int i = 0; i < 1000; ++i) {
    pugi::xml_node upgrade = root.append_child("upgrade");
    XmlUtils::AddAttrValue(upgrade, "name", "coffee_machine");
    XmlUtils::AddAttrValue(upgrade, "tier", i);
    XmlUtils::AddAttrValue(upgrade, "start_time", 1735603200 + i);
  }
  return document;
}

/// Most of it is the wait for the disk, which is why `SaveWriter` does it beside the game.
static void SavingTheState(benchmark::State& state) {
  engine::Log log;
  log.quiet = true;
  const auto folder = std::filesystem::temp_directory_path() / "hotel-bench-save";
  std::filesystem::create_directories(folder);
  engine::Application application({}, folder);
  const XmlDocument document = LongPlayedState();
  for (auto _ : state) XmlUtils::SaveXmlDocument(document, "save.xml", true, true);
  std::filesystem::remove_all(folder);
}
BENCHMARK(SavingTheState)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace Corvane
