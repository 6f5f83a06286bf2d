/*
 * Reads HTML in one forward pass into a title and a flat list of blocks. Reader keeps the unread
 * text in rest, and its Take methods cut pieces off the front. Read alternates between the text
 * before a "<" and the tag or comment that starts there; Apply opens and closes blocks, and
 * AddText fills the last one while isOpen holds. While it runs, rest points into the caller's
 * text, but the resulting page owns its strings.
 */
#include "services/web/simple_page.h"

#include <algorithm>
#include <map>
#include <optional>

#include "engine/text/strings.h"

namespace services {
namespace {

using Kind = SimplePage::Kind;

const std::map<std::string, Kind, std::less<>> kBlockTags = {
    {"h1", Kind::Heading},   {"h2", Kind::Heading},  {"h3", Kind::Heading}, {"p", Kind::Paragraph},
    {"li", Kind::Paragraph}, {"img", Kind::Picture}, {"a", Kind::Link},     {"button", Kind::Button}};

constexpr std::string_view kBlanks = " \t\r\n";

std::string Decoded(std::string text) {
  // "&amp;" must come last: "&amp;lt;" then ends as the text "&lt;", where an earlier turn would
  // make it "<".
  constexpr std::pair<std::string_view, std::string_view> kEntities[] = {
      {"&lt;", "<"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&#39;", "'"}, {"&nbsp;", " "}, {"&amp;", "&"}};
  for (const auto& [entity, sign] : kEntities) text = engine::Replace(text, entity, sign);
  return text;
}

// As a browser does: every run of blanks is one, and none stands at an end.
std::string Collapsed(std::string_view text) {
  std::string collapsed;
  for (const char letter : text) {
    const bool isBlank = kBlanks.find(letter) != kBlanks.npos;
    if (!isBlank) collapsed += letter;
    // A blank counts only after a word, so " a \n b " gives "a b ", and the one left at the end
    // goes below.
    if (isBlank && !collapsed.empty() && collapsed.back() != ' ') collapsed += ' ';
  }
  if (collapsed.ends_with(' ')) collapsed.pop_back();
  return collapsed;
}

struct Tag {
  std::string name;
  std::map<std::string, std::string, std::less<>> attributes;

  std::string operator[](std::string_view attribute) const {
    const auto found = attributes.find(attribute);
    return found == attributes.end() ? "" : Decoded(found->second);
  }
};

class Reader {
 public:
  explicit Reader(std::string_view html) : rest(html) {}

  SimplePage Read() {
    while (!rest.empty()) {
      AddText(TakeUntil("<"));
      if (rest.empty()) break;
      if (rest.starts_with("<!--")) {
        TakeUntil("-->");
      } else {
        Apply(TakeTag());
      }
    }
    return std::move(page);
  }

 private:
  // Takes the ending too, unless it is the "<" of a tag.
  std::string_view TakeUntil(std::string_view ending) {
    const std::size_t end = std::min(rest.find(ending), rest.size());
    const std::string_view taken = rest.substr(0, end);
    // The "<" stays for Read to find. When the ending is missing, everything is taken, and the
    // minimum keeps the cut within the text.
    rest.remove_prefix(std::min(ending == "<" ? end : end + ending.size(), rest.size()));
    return taken;
  }

  void SkipBlanks() { rest.remove_prefix(std::min(rest.find_first_not_of(kBlanks), rest.size())); }

  std::string TakeWord(std::string_view endings) {
    const std::string word(rest.substr(0, rest.find_first_of(endings)));
    rest.remove_prefix(word.size());
    return word;
  }
  // A slash doesn't end a name: "</P>" gives "/p", which Apply looks for, and "<br/>" gives "br/".
  std::string TakeName() { return engine::ToLower(TakeWord(" \t\r\n=>")); }

  std::string TakeValue() {
    SkipBlanks();
    if (!rest.starts_with('"') && !rest.starts_with('\'')) return TakeWord(" \t\r\n>");
    const char quote = rest.front();
    rest.remove_prefix(1);
    return std::string(TakeUntil({&quote, 1}));
  }

  Tag TakeTag() {
    rest.remove_prefix(1);
    Tag tag{TakeName(), {}};
    // Each round takes a name or an "=", so the loop ends on any input. A value without a name is
    // kept under the empty one.
    while (SkipBlanks(), !rest.empty() && rest.front() != '>') {
      const std::string name = TakeName();
      SkipBlanks();
      if (!rest.starts_with('=')) {
        if (name.empty()) rest.remove_prefix(1);
        continue;
      }
      rest.remove_prefix(1);
      tag.attributes[name] = TakeValue();
    }
    if (!rest.empty()) rest.remove_prefix(1);
    return tag;
  }

  void Apply(const Tag& tag) {
    if (tag.name == "title") {
      page.title = Collapsed(Decoded(std::string(TakeUntil("<"))));
    } else if (tag.name == "script" || tag.name == "style") {
      // Skips the content unread, since a script's "a<b" would otherwise pass for a tag.
      TakeUntil("</" + tag.name + ">");
    } else if (const auto block = kBlockTags.find(tag.name); block != kBlockTags.end()) {
      const std::string address = tag[block->second == Kind::Picture ? "src" : "href"];
      page.blocks.push_back(
          {block->second, "", tag["id"], address, tag["data-action"], tag["data-message"], tag["data-event"]});
      // A picture takes no text: words after it start a paragraph.
      isOpen = block->second != Kind::Picture;
    } else if (tag.name.starts_with('/') && kBlockTags.contains(tag.name.substr(1))) {
      // Only block tags close, so "Nothing <b>here</b>" stays one block.
      isOpen = false;
    }
  }

  // Words beside all blocks make a paragraph of their own.
  void AddText(std::string_view text) {
    const std::string words = Collapsed(text);
    if (words.empty()) return;
    if (!isOpen) page.blocks.emplace_back();
    isOpen = true;
    std::string& shown = page.blocks.back().text;
    // Pieces parted by a comment or an inline tag are joined by one space. Decoding follows
    // collapsing, so spaces from "&nbsp;" survive.
    shown += (shown.empty() ? "" : " ") + Decoded(words);
  }

  std::string_view rest;
  SimplePage page;
  bool isOpen = false;  // Whether text goes into the last block.
};

}  // namespace

SimplePage SimplePage::Parse(std::string_view html) { return Reader(html).Read(); }

}  // namespace services
