/*
 * Answers a request for a review with a token, or with nothing, and shows the card when the game
 * launches the flow. The two steps share no state here: the token is only noted.
 */
#include "services/store/store_review_stand_in.h"

#include "engine/platform/app_facts.h"
#include "engine/platform/system_overlay.h"
#include "services/outside.h"
#include "services/stand_ins.h"

namespace services {

constexpr double kSecondsToAnswer = 0.3;
constexpr double kSecondsOnTheCard = 5;

void StoreReviewStandIn::RequestReviewFlow(engine::Action<std::optional<ReviewInfo>> onAnswer) {
  Note("RequestReviewFlow");
  // Thrown at once, so onAnswer is never called; being offline or failing is told through onAnswer
  // instead.
  if (!hasStore) throw engine::Error("The phone has no store.");
  const auto info = Failure() || !Outside::IsOnline() ? std::nullopt : std::optional(ReviewInfo{"card"});
  Answer([onAnswer, info] { onAnswer(info); }, kSecondsToAnswer);
}

void StoreReviewStandIn::LaunchReviewFlow(const ReviewInfo& info) {
  Note("LaunchReviewFlow " + info.token);
  // The buttons have no action, so the game doesn't learn what was chosen.
  engine::SystemOverlay::Show(
      {.title = "Store",
       .message = "How do you like " + engine::Platform::Get<engine::AppFacts>().productName + "?",
       .buttons = {{"Five stars"}, {"Not now"}},
       .secondsLeft = kSecondsOnTheCard});
}

static const Installed<StoreReviewStandIn> installed;

}  // namespace services
