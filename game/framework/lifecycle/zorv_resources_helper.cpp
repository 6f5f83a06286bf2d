/*
 * Finds an asset or a template by the name of its class below one folder of the resources. Assets
 * pass through a cache keyed by type, which LoadObject fills on first demand; templates don't use
 * it.
 */
#include "game/framework/lifecycle/zorv_resources_helper.h"

#include <map>
#include <typeindex>

#include "engine/assets/resources.h"
#include "engine/base/errors.h"
#include "engine/base/static.h"
#include "engine/scene/scene_file.h"

namespace Zorv::Lifecycle::ZorvResourcesHelper {
namespace {

constinit engine::Static<std::map<std::type_index, std::shared_ptr<engine::Asset>>> cache;

std::string PathOf(const std::type_info& type) {
  return std::string(ZorvRelativeResourcesLocation) + engine::SimpleName(type);
}

}  // namespace

std::shared_ptr<engine::Asset> LoadObject(const std::type_info& type) {
  if (const auto found = cache->find(type); found != cache->end()) return found->second;
  // The right side is evaluated first, so a load that throws leaves no entry behind and the next
  // call tries again.
  return (*cache)[type] = engine::Resources::Load<engine::Asset>(PathOf(type));
}

engine::Object* LoadObjectTemplate(const std::type_info& type) {
  const auto objectTemplate = engine::Resources::Load<engine::Template>(PathOf(type));
  return objectTemplate ? &objectTemplate->Root() : nullptr;
}

}  // namespace Zorv::Lifecycle::ZorvResourcesHelper
