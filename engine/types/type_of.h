// All that a header needs to declare `static void Describe(engine::TypeOf<Class>& type);`.
#pragma once

namespace engine {

template <class T>
class TypeOf;

}  // namespace engine
