/*
 * Checks a record's references by searching its raw text: VerifyState gathers the quoted values
 * behind the "$ref" and "$id" markers and passes when the second set covers the first.
 */
#include "game/accounts/cloudsave/cloud_save_verification.h"

#include <algorithm>
#include <set>

#include "engine/types/describe.h"

namespace Zorv::CloudSave {
namespace {

// The quoted texts that follow the marker.
std::set<std::string_view> ValuesAfter(std::string_view marker, std::string_view text) {
  std::set<std::string_view> values;
  for (auto at = text.find(marker); at != text.npos; at = text.find(marker, at + marker.size())) {
    // White space may stand between the colon and the value; a value that isn't quoted is passed
    // over.
    const auto opening = text.find_first_not_of(" \t\n\v\f\r", at + marker.size());
    if (opening == text.npos || text[opening] != '"') continue;
    const auto closing = text.find('"', opening + 1);
    if (closing != text.npos && closing > opening + 1) values.insert(text.substr(opening + 1, closing - opening - 1));
  }
  return values;
}

const engine::Registered<CloudSaveVerificationBrokenRefDetection> registered;

}  // namespace

bool CloudSaveVerificationBrokenRefDetection::VerifyState(std::string_view serializedState) const {
  const auto references = ValuesAfter(R"("$ref":)", serializedState);
  // std::ranges::includes needs both sides sorted, which std::set ensures. References 1 and 3
  // against ids 1 and 2 fail.
  return references.empty() || std::ranges::includes(ValuesAfter(R"("$id":)", serializedState), references);
}

void CloudSaveVerificationBrokenRefDetection::Describe(engine::TypeOf<CloudSaveVerificationBrokenRefDetection>& type) {
  type.Implements<ICloudSaveVerification>();
}

}  // namespace Zorv::CloudSave
