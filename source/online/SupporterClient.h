#pragma once

#include <string>

#include "online/CloudClientBase.h"

// The base class of requests that say which device and which game sent them.
struct ExtendedRequest {
  ExtendedRequest();
  std::string deviceId, gamePackageId, os;

  static void Describe(Type<ExtendedRequest>& type);
};

struct FollowUsRequest : ExtendedRequest {
  std::string email;

  static void Describe(Type<FollowUsRequest>& type);
};

enum class FeedbackType { Others, Bug, NewFeature };

template <>
inline constexpr EnumName<FeedbackType> ENUM_NAMES<FeedbackType>[] = {
    {FeedbackType::Others, "Others"}, {FeedbackType::Bug, "Bug"}, {FeedbackType::NewFeature, "NewFeature"}};

struct Feedback {
  Feedback();
  std::string userId;
  int type = 0;  // a FeedbackType
  std::string gamePackageId, email, content;

  static void Describe(Type<Feedback>& type);
};

struct SendFeedbackRequest {
  Feedback feedback;

  static void Describe(Type<SendFeedbackRequest>& type) { type.Field("feedback", &SendFeedbackRequest::feedback); }
};

struct GeneralResponse {
  bool success = false;

  static void Describe(Type<GeneralResponse>& type) { type.Field("success", &GeneralResponse::success); }
};

struct SendFeedbackResponse : GeneralResponse {
  std::string id, message;

  static void Describe(Type<SendFeedbackResponse>& type);
};

struct FollowUsResponse : GeneralResponse {
  bool subscribed = false;

  static void Describe(Type<FollowUsResponse>& type);
};

struct GetUserInformationResponse {
  std::string email;
  bool subscribed = false;

  static void Describe(Type<GetUserInformationResponse>& type);
};

// The client for players' letters to the makers of the game. Letters are neither stored nor logged.
class SupporterClient : public CloudClientBase {
 public:
  using CloudClientBase::CloudClientBase;

  RunningRoutine SendFeedback(const SendFeedbackRequest& request, Callback<const SendFeedbackResponse*> onSuccess,
                              Callback<> onFailed);
  RunningRoutine FollowUs(const FollowUsRequest& request, Callback<const FollowUsResponse*> onSuccess, Callback<> onFailed);
  RunningRoutine Subscribe(Callback<const GeneralResponse*> onSuccess, Callback<> onFailed);
  RunningRoutine Unsubscribe(Callback<const GeneralResponse*> onSuccess, Callback<> onFailed);
  RunningRoutine GetUserInformation(Callback<const GetUserInformationResponse*> onSuccess, Callback<> onFailed);

 private:
  template <class Reply, class Record>
  RunningRoutine Post(const char* path, const Record& record, Callback<const Reply*> onSuccess, Callback<> onFailed);
};
