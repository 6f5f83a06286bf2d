#include "services/web/page_view.h"

#include "engine/assets/resources.h"
#include "engine/draw/texture.h"
#include "engine/input/screen.h"
#include "engine/net/http.h"
#include "engine/platform/system_links.h"
#include "engine/scene/object.h"
#include "engine/scene/scene_file.h"
#include "engine/text/regex.h"
#include "engine/time/time.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "engine/ui/raw_image.h"
#include "engine/ui/scroll_view.h"
#include "services/web/web_views_stand_in.h"

namespace services {
namespace {

using engine::Object;
using Kind = SimplePage::Kind;

// The samples in the template, by their kinds.
constexpr std::array kSamples{"Heading", "Paragraph", "Picture", "Link", "PageButton"};

void ShowPicture(engine::RawImage& image, const std::string& address) {
  engine::Http::Send({.url = address}, {&image, [&image](const engine::HttpResponse& response) {
                                          if (response.Succeeded())
                                            image.SetTexture(engine::Texture::Decode(response.body));
                                        }});
}

}  // namespace

PageView::PageView(WebViewsStandIn& phone, std::string name) : phone(phone), name(std::move(name)) {
  engine::Screen::Resized() += {this, &PageView::Place};
}

PageView::~PageView() {
  if (canvas) canvas->Destroy();
}

Object& PageView::Canvas() {
  if (!canvas) {
    canvas = engine::Resources::Load<engine::Template>("outside/WebPage")->Root().Copy();
    canvas->SetName(name);
    canvas->Persist();
    canvas->FindBelow("WebPageDone")->Require<engine::Button>().OnClick() +=
        {this, [this] { phone.Answer({this, [this] { closeRequested.Raise(); }}); }};
  }
  return *canvas;
}

void PageView::SetStyle(const engine::WebViewStyle& value) {
  Canvas().FindBelow("Toolbar")->SetActive(value.hasToolbar);
  Canvas().FindBelow("PageTitle")->Require<engine::Label>().SetText(value.title);
  Canvas().FindBelow("WebPageDone")->GetBelow<engine::Label>()->SetText(value.doneText);
}

void PageView::SetFrame(engine::Rect pixels) {
  frame = pixels;
  Place();
}

void PageView::Place() {
  if (!frame) return;
  const float scale = Canvas().Require<engine::Canvas>().ScaleFactor();
  engine::UiRect& rect = engine::UiRect::Of(*Canvas().FindBelow("Page"));
  rect.SetAnchors({}, {});
  rect.SetPivot({});
  rect.SetAnchoredPosition(frame->Min() / scale);
  rect.SetSize(frame->Size() / scale);
}

void PageView::Load(const std::string& wanted) {
  phone.Note("Load " + wanted);
  address = wanted;
  const int load = ++loads;
  if (wanted == "about:blank") return Draw({});
  engine::Http::Send({.url = wanted}, {this, [this, load](const engine::HttpResponse& response) {
                                         phone.Answer({this, [this, load, response] {
                                                         if (load == loads) Arrive(response);
                                                       }});
                                       }});
}

void PageView::LoadDocument(const std::string& html) {
  ++loads;
  address.clear();
  Draw(SimplePage::Parse(html));
}

// A page with a bad status is a page all the same.
void PageView::Arrive(const engine::HttpResponse& response) {
  if (phone.Failure()) return loadingFailed.Raise({*phone.Failure(), "The page is out of order."});
  if (response.status == 0) return loadingFailed.Raise({-1, response.error});
  Draw(SimplePage::Parse(response.body));
  pageFinished.Raise({response.status, address});
}

void PageView::Draw(const SimplePage& page) {
  Object& content = *Canvas().FindBelow("Content");
  for (Object* shown : content.Children()) {
    if (shown->IsActiveSelf()) shown->Destroy();
  }
  eventDisplays.clear();
  for (const SimplePage::Block& block : page.blocks) DrawBlock(block);
  Canvas().GetBelow<engine::ScrollView>(engine::Include::Inactive)->SetPosition({0, 1});
}

void PageView::DrawBlock(const SimplePage::Block& block) {
  Object& content = *Canvas().FindBelow("Content");
  Object& shown = content.FindChild(kSamples.at(static_cast<std::size_t>(block.kind)))->Copy(&content);
  shown.SetName(!block.id.empty() ? block.id : !block.text.empty() ? block.text : "Block");
  shown.SetActive(true);
  if (block.kind == Kind::Picture) return ShowPicture(shown.Require<engine::RawImage>(), block.address);
  shown.GetBelow<engine::Label>()->SetText(block.text);
  if (!block.event.empty()) eventDisplays.emplace(block.event, shown);
  if (auto* button = shown.Get<engine::Button>()) button->OnClick() += {this, [this, block] { Press(block); }};
}

void PageView::Press(const SimplePage::Block& block) {
  if (block.kind == Kind::Link) return Follow(block.address);
  const std::int64_t ticks = (engine::Time::TrustedUtcNow() - engine::DateTime::UnixEpoch()).Ticks();
  const engine::WebMessage message{std::to_string(++messages), ticks / engine::TimeSpan::kTicksPerMillisecond,
                                   block.action, block.message};
  phone.Note("Message " + message.action);
  phone.Answer({this, [this, message] { messageReceived.Raise(message); }});
}

void PageView::Follow(const std::string& link) {
  if (schemes.contains(link.substr(0, link.find(':')))) {
    phone.Answer({this, [this, link] { linkFollowed.Raise(link); }});
  } else if (opensLinksOutside) {
    engine::Platform::Get<engine::SystemLinks>().OpenAddress(link);
  } else {
    Load(link);
  }
}

void PageView::Show() {
  phone.Note("Show " + name);
  Canvas().SetActive(true);
}

void PageView::Hide() {
  phone.Note("Hide " + name);
  Canvas().SetActive(false);
}

// The one script that pages of our own understand.
void PageView::RunScript(const std::string& script, engine::Action<ScriptResult> whenDone) {
  phone.Note("Run " + script);
  static const engine::Regex call(R"(^postNativeEvent\('([^']*)', *(.*)\);$)");
  const auto match = call.FirstMatch(script);
  if (match) {
    const auto [first, last] = eventDisplays.equal_range(match->groups[0]);
    for (auto each = first; each != last; ++each) each->second->Require<engine::Label>().SetText(match->groups[1]);
  }
  const ScriptResult result = match ? ScriptResult{"0", ""} : ScriptResult{"1", "The page doesn't know this script."};
  phone.Answer([whenDone, result] { whenDone(result); });
}

}  // namespace services
