// A clipboard that lasts for the run.
#include "engine/platform/clipboard.h"
#include "services/stand_in.h"
#include "services/stand_ins.h"

namespace services {

// The text lives in memory, in this object alone. A failing write throws before the contents
// change, so the text written earlier can still be read.
class ClipboardStandIn : public engine::Clipboard, public StandIn {
 public:
  using Interface = engine::Clipboard;

  std::string Read() const override { return contents; }
  void Write(std::string_view text) override {
    Note("Write " + std::string(text));
    ThrowIfFailing("Writing to the clipboard");
    contents = text;
  }

 private:
  std::string contents;
};
static const Installed<ClipboardStandIn> installed;

}  // namespace services
