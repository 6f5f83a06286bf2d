/*
 * Collects the functions, inheritances and table scripts that other files register through objects
 * at namespace scope. The lists are statics inside functions, so each exists by the time the first
 * constructor needs it, whichever file is initialized first.
 */
#include "services/backend/server_function.h"

#include <map>

namespace services {
namespace {

// All are filled before main().
auto& Functions() {
  static std::map<std::string, ServerFunction::Body, std::less<>> functions;
  return functions;
}

auto& Inheritances() {
  static std::vector<Inheritance::Body> inheritances;
  return inheritances;
}

auto& TableScripts() {
  static std::vector<const char*> scripts;
  return scripts;
}

}  // namespace

// If a name is registered twice, emplace keeps the first body.
ServerFunction::ServerFunction(std::string_view name, Body body) { Functions().emplace(name, body); }

ServerFunction::Body ServerFunction::Find(std::string_view name) {
  const auto found = Functions().find(name);
  return found == Functions().end() ? nullptr : found->second;
}

Inheritance::Inheritance(Body body) { Inheritances().push_back(body); }

void Inheritance::PassOnAll(Database& database, const std::string& formerPlayer, const std::string& heir) {
  for (const Body passOn : Inheritances()) passOn(database, formerPlayer, heir);
}

// Keeps only the pointer, so the text must last as long as the program, as a literal does.
BackendTables::BackendTables(const char* sql) { TableScripts().push_back(sql); }

void BackendTables::MakeAll(Database& database) {
  database.InTransaction([&database] {
    for (const char* script : TableScripts()) database.RunScript(script);
  });
}

}  // namespace services
