// The one door through which sats requests reach the backend.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "game/sats/requests/request_response.h"

namespace Zorv::Security {

struct AddRequestBatchContainer;

// The balance as the records carry it.
namespace UserClientData {
// 0 while there is no wallet.
int Satoshi();
void SetSatoshi(int value);
}  // namespace UserClientData

// A request's receipt is on the disk before the request leaves; when it can't be put there, the call counts as failed.
// While the player is logged out a request is only stored. No answer comes inside a send.
//
// A callback joins the completion event of its kind, once, and stays there until the caller removes it.
class ServerRequestManager {
 public:
  using RequestPtr = std::shared_ptr<Request>;
  using Callback = engine::Action<RequestResponse>;

  // The starting balance, less what is in a ledger or will reach one as a credit. None while one is under way, or
  // after one was answered in this run.
  static RequestPtr SetInitial(int amount, const Callback& callback = {});
  static RequestPtr SendInitialSats(int startingSats, const Callback& callback = {});
  static RequestPtr SendInitialSats(RequestPtr request, const Callback& callback = {});

  // Records one credit for the next batch, under a new id unless one is given.
  static void Add(int amount, std::string source, const std::string& creditId = {});
  // None for an empty batch.
  static RequestPtr SendSatsAddition(const AddRequestBatchContainer& batch, const Callback& callback = {});

  // Sent only when the amount is above 0.
  static RequestPtr SendWithdrawRequest(int amount, engine::Bytes postData, int totalSats, bool isRetry,
                                        const Callback& callback = {});
  static RequestPtr SendWithdrawRequest(RequestPtr request, const Callback& callback = {});
  // The withdraw record as JSON text, for the receipt of the next withdrawal. It holds a token: never log it.
  static const std::string& LastPostData();
  static void SetLastPostData(std::string json);
  // Whether a withdrawal left so lately that its sender still waits for the answer.
  static bool IsWithdrawalUnderWay();

  // Tells the backend which receipts are done with. None for an empty list.
  static RequestPtr SendUpdateLog(const std::vector<std::string>& requestIds);
  // Only the first three leave.
  static void SendRetryRequest(RetryRequestData batch);

  // After every send; without a record for a batched re-send.
  static inline engine::StaticEvent<RequestType, RequestPtr> RequestMade;
  // On a good answer, before its receipt is marked.
  static inline engine::StaticEvent<RequestResponse> InitCompleted;
  static inline engine::StaticEvent<RequestResponse> AddCompleted;
  static inline engine::StaticEvent<RequestResponse> WithdrawCompleted;
  static inline engine::StaticEvent<RequestResponse> RetryCompleted;
  static inline engine::StaticEvent<> ReceiptsProcessed;
  // A batch of credits turned out to be empty.
  static inline engine::StaticEvent<> AddSkipped;
};

}  // namespace Zorv::Security
