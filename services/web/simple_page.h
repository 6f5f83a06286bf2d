// The little of HTML that the stand-in for a web view shows: headings, paragraphs, pictures, links and buttons.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace services {

struct SimplePage {
  enum class Kind { Heading, Paragraph, Picture, Link, Button };

  struct Block {
    Kind kind = Kind::Paragraph;
    std::string text;
    std::string id;
    std::string address;  // Of a link or a picture.
    // <button data-action="buy" data-message='{"item": 3}'> sends that over the channel.
    std::string action;
    std::string message;
    // <p data-event="Greeting"> shows what the game last sent with postNativeEvent('Greeting', ...).
    std::string event;
  };

  // Never fails: what it doesn't know, it reads past.
  static SimplePage Parse(std::string_view html);

  std::string title;
  std::vector<Block> blocks;
};

}  // namespace services
