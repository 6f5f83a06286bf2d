/*
 * Derives an installation's id and token from the device id, so the same phone gets the same ones
 * again. GetId and GetToken differ only in the value that they hand to AnswerWith, which replaces
 * it with nothing when failing or offline.
 */
#include "services/analytics/installations_stand_in.h"

#include "engine/platform/app_facts.h"
#include "engine/storage/digest.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {

static const std::string& DeviceId() { return engine::Platform::Get<engine::AppFacts>().deviceId; }

std::string InstallationsStandIn::Token() { return "token-" + engine::Md5Hex(DeviceId()); }

void InstallationsStandIn::GetId(Installations::Answer onAnswer) {
  Note("GetId");
  AnswerWith("installation-" + DeviceId(), onAnswer);
}

void InstallationsStandIn::GetToken(Installations::Answer onAnswer) {
  Note("GetToken");
  AnswerWith(Token(), onAnswer);
}

void InstallationsStandIn::AnswerWith(std::string value, const Installations::Answer& onAnswer) const {
  const auto answer = Failure() || !Outside::IsOnline() ? std::nullopt : std::optional(std::move(value));
  // Answer has to be qualified: it names a type in Installations and a method in StandIn, and the
  // bare name would be ambiguous.
  StandIn::Answer([onAnswer, answer] { onAnswer(answer); });
}

static const Installed<InstallationsStandIn> installed;

}  // namespace services
