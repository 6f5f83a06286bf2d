// An answer whose text is the JSON of a record. Whoever calls WebRequest::Get<T> includes it.
#pragma once

#include "game/framework/web/requests/response.h"
#include "game/save/serialization/serializer.h"

namespace Zorv::Web {

template <class T>
class ResponseWithObject : public Response {
 public:
  const T& ResponseData() const { return responseData; }

  static void Describe(engine::TypeOf<ResponseWithObject>& type) { type.template Base<Response>(); }

 private:
  void OnInitialize() override {
    // A failed request has no record to read: its own error stays, and responseData keeps its
    // default value.
    if (!Success()) return;
    try {
      // The assignment happens only after the whole text was read, so an exception leaves
      // responseData as it was.
      responseData = Serialization::Serializer::Deserialize<T>(Payload());
    } catch (const std::exception& failure) {
      // The exception goes no further than this, and the caller sees a failed response instead.
      Reject("Failed to deserialize response " + engine::TypeFor<ResponseWithObject>().fullName +
             " payload to instance of type " + engine::TypeFor<T>().fullName + ". Error: " + failure.what() +
             "  Data: " + Payload());
    }
  }

  T responseData{};
};

}  // namespace Zorv::Web
