/*
 * Writes the tags of generic types with their modules, and brings tags from elsewhere to one
 * spelling. PlainTag bounds the brackets, then a TagReader eats the text from the front, calling
 * itself for each argument. A missing closing pair only clears isSound: reading goes on, and
 * ReadAll answers with an empty string at the end.
 */
#include "engine/types/tags.h"

#include <algorithm>
#include <utility>

#include "engine/types/type.h"

namespace engine {
namespace {

// Tags come from outside too, so the work that one can cause is bounded.
constexpr std::ptrdiff_t kMaxBrackets = 128;

class TagReader {
 public:
  explicit TagReader(std::string_view tag) : rest(tag) {}

  std::string ReadAll() {
    std::string tag = ReadType();
    return isSound && rest.empty() ? tag : "";
  }

 private:
  // Name, [[argument],[argument]], any number of [], then a module after a comma.
  std::string ReadType() {
    std::string tag(TakeUntil("[],"));
    std::ranges::replace(tag, '+', '.');
    if (tag == "System.Collections.Generic.HashSet`1") tag = kListTag;
    if (Take("[[")) {
      // With List`1[[System.Int32, Core]] the inner call returns System.Int32 and drops the module
      // up to the bracket, so the closing pair comes next.
      tag += "[[" + ReadType();
      while (Take("],[")) tag += "],[" + ReadType();
      isSound &= Take("]]");
      tag += "]]";
    }
    while (Take("[]")) tag = std::string(kListTag).append("[[").append(tag).append("]]");
    if (Take(",")) TakeUntil("]");
    return tag;
  }

  bool Take(std::string_view token) {
    if (!rest.starts_with(token)) return false;
    rest.remove_prefix(token.size());
    return true;
  }

  std::string_view TakeUntil(std::string_view stops) {
    const std::string_view taken = rest.substr(0, rest.find_first_of(stops));
    rest.remove_prefix(taken.size());
    return taken;
  }

  std::string_view rest;
  bool isSound = true;
};

}  // namespace

std::string GenericTag(std::string_view definition, std::initializer_list<const Type*> arguments) {
  std::string tag(definition);
  char separator = '[';
  for (const Type* argument : arguments) {
    // The first argument gets the opening bracket and later ones a comma: [[A, Core],[B, Game]].
    tag += std::exchange(separator, ',');
    tag += "[" + argument->fullName + (argument->fullName.starts_with("System.") ? ", Core]" : ", Game]");
  }
  return tag + "]";
}

std::string PlainTag(std::string_view tag) {
  // A nested level costs two opening brackets, so 128 of them allow at most 64 levels of
  // recursion.
  return std::ranges::count(tag, '[') > kMaxBrackets ? "" : TagReader(tag).ReadAll();
}

}  // namespace engine
