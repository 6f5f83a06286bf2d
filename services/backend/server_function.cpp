#include "services/backend/server_function.h"

#include <map>

namespace services {
namespace {

// Both are filled before main().
auto& Functions() {
  static std::map<std::string, ServerFunction::Body, std::less<>> functions;
  return functions;
}

auto& TableScripts() {
  static std::vector<const char*> scripts;
  return scripts;
}

}  // namespace

ServerFunction::ServerFunction(std::string_view name, Body body) { Functions().emplace(name, body); }

ServerFunction::Body ServerFunction::Find(std::string_view name) {
  const auto found = Functions().find(name);
  return found == Functions().end() ? nullptr : found->second;
}

BackendTables::BackendTables(const char* sql) { TableScripts().push_back(sql); }

void BackendTables::MakeAll(Database& database) {
  database.InTransaction([&database] {
    for (const char* script : TableScripts()) database.RunScript(script);
  });
}

}  // namespace services
