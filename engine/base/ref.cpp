/*
 * Manages the Life record that a Trackable shares with its watches. Whoever lets go last deletes
 * it, so it can outlive its target.
 */
#include "engine/base/ref.h"

#include "engine/base/errors.h"

namespace engine {

Watch::Watch(const Trackable* target) : life(target ? target->Life() : nullptr) {
  if (life) ++life->watchers;
}

void Watch::Release() {
  if (--life->watchers == 0) delete life;
}

std::string Trackable::NameInLog() const { return CodeName(typeid(*this)); }

void Trackable::Expire() { Life()->target = nullptr; }

Watch::Life* Trackable::Life() const {
  // The 1 counts self.
  if (!self.life) self.life = new Watch::Life{const_cast<Trackable*>(this), 1};
  return self.life;
}

void detail::ThrowEmptyReference(const std::type_info& pointerType) {
  std::string name = CodeName(pointerType);
  // Takes the '*' off the pointer type's name.
  name.pop_back();
  throw Error("The reference to " + name + " is empty.");
}

}  // namespace engine
