#include "online/SupporterClient.h"

#include "engine/Engine.h"
#include "engine/files/Preferences.h"
#include "online/HttpRequestSender.h"
#include "online/Servers.h"

// Returns a random id, which is made at the first call and then saved. The id only shows that requests come from the same
// device, and says nothing else about the device or the player.
static std::string DeviceId() {
  constexpr const char* KEY = "device_id";
  if (!engine->preferences.Has(KEY)) engine->preferences.SetText(KEY, engine->random.Uuid());
  return engine->preferences.GetText(KEY);
}

static HttpRequestSender::Pairs Token() { return {{"cloudToken", Servers::Get().supportToken}}; }

template <class Reply, class Record>
RunningRoutine SupporterClient::Post(const char* path, const Record& record, Callback<const Reply*> onSuccess,
                                     Callback<> onFailed) {
  return SendRequest(HttpRequestSender::Post(Servers::Get().support + path, record, Token()), onSuccess, onFailed,
                     Privacy::PRIVATE);
}

RunningRoutine SupporterClient::SendFeedback(const SendFeedbackRequest& request,
                                             Callback<const SendFeedbackResponse*> onSuccess, Callback<> onFailed) {
  return Post("/feedback", request, onSuccess, onFailed);
}

RunningRoutine SupporterClient::FollowUs(const FollowUsRequest& request, Callback<const FollowUsResponse*> onSuccess,
                                         Callback<> onFailed) {
  return Post("/follow-us", request, onSuccess, onFailed);
}

RunningRoutine SupporterClient::Subscribe(Callback<const GeneralResponse*> onSuccess, Callback<> onFailed) {
  return Post("/subscribe", ExtendedRequest(), onSuccess, onFailed);
}

RunningRoutine SupporterClient::Unsubscribe(Callback<const GeneralResponse*> onSuccess, Callback<> onFailed) {
  return Post("/unsubscribe", ExtendedRequest(), onSuccess, onFailed);
}

RunningRoutine SupporterClient::GetUserInformation(Callback<const GetUserInformationResponse*> onSuccess,
                                                   Callback<> onFailed) {
  const ExtendedRequest us;
  const HttpRequestSender::Pairs queries = {{"os", us.os}, {"deviceId", us.deviceId}, {"gamePackageId", us.gamePackageId}};
  return SendRequest(HttpRequestSender::Get(Servers::Get().support + "/user-information", Token(), queries), onSuccess,
                     onFailed, Privacy::PRIVATE);
}

ExtendedRequest::ExtendedRequest() : deviceId(DeviceId()), gamePackageId(Servers::PACKAGE_ID), os("android") {}
Feedback::Feedback() : userId(DeviceId()), gamePackageId(Servers::PACKAGE_ID) {}

void ExtendedRequest::Describe(Type<ExtendedRequest>& type) {
  type.Field("deviceId", &ExtendedRequest::deviceId)
      .Field("gamePackageId", &ExtendedRequest::gamePackageId)
      .Field("os", &ExtendedRequest::os);
}

void FollowUsRequest::Describe(Type<FollowUsRequest>& type) {
  type.Base<ExtendedRequest>().Field("email", &FollowUsRequest::email);
}

void Feedback::Describe(Type<Feedback>& type) {
  type.Field("userId", &Feedback::userId)
      .Field("type", &Feedback::type)
      .Field("gamePackageId", &Feedback::gamePackageId)
      .Field("email", &Feedback::email)
      .Field("content", &Feedback::content);
}

void SendFeedbackResponse::Describe(Type<SendFeedbackResponse>& type) {
  type.Base<GeneralResponse>().Field("id", &SendFeedbackResponse::id).Field("message", &SendFeedbackResponse::message);
}

void FollowUsResponse::Describe(Type<FollowUsResponse>& type) {
  type.Base<GeneralResponse>().Field("subscribed", &FollowUsResponse::subscribed);
}

void GetUserInformationResponse::Describe(Type<GetUserInformationResponse>& type) {
  type.Field("email", &GetUserInformationResponse::email).Field("subscribed", &GetUserInformationResponse::subscribed);
}
