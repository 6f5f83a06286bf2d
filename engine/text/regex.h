// Regular expressions in ICU's grammar, matching characters rather than bytes.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Regex {
 public:
  struct Match {
    std::string text;
    std::vector<std::string> groups;  // What each pair of parentheses took, in order.
  };

  // A malformed pattern is an engine::Error. Compiling is slow: keep a Regex that is used often.
  explicit Regex(std::string_view pattern);

  std::optional<Match> FirstMatch(std::string_view text) const;
  // The replacement is taken as it stands: a "$" in it is a dollar sign.
  std::string ReplaceAll(std::string_view text, std::string_view replacement) const;

 private:
  struct Compiled;
  std::shared_ptr<const Compiled> compiled;
};

}  // namespace engine
