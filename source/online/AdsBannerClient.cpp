#include "online/AdsBannerClient.h"

#include "online/HttpRequestSender.h"
#include "online/Servers.h"

static HttpRequestSender::Pairs Token() { return {{"cloudToken", Servers::Get().bannersToken}}; }

void AdsBannerClient::GetBanners(Callback<const CloudAdsBannerCollection*> onSuccess, Callback<> onFailed) {
  const HttpRequestSender::Pairs queries = {{"gamePackageId", Servers::PACKAGE_ID}, {"os", "android"}};
  SendRequest(HttpRequestSender::Get(Servers::Get().banners, Token(), queries), onSuccess, onFailed);
}

void AdsBannerClient::OnAdsBannerClicked(const OnAdsBannerClickedRequest& request) {
  SendRequest<Json>(HttpRequestSender::Post(Servers::Get().banners + "/click", request, Token()), {}, {});
}

void AdsBannerClient::OnAdsBannerViewed(const OnAdsBannerViewedRequest& request) {
  Log::Info("VIEW: {}", CommonExtensions::ToJson(request));
  SendRequest<Json>(HttpRequestSender::Post(Servers::Get().banners + "/view", request, Token()), {}, {});
}

void OnAdsBannerClickedRequest::Describe(Type<OnAdsBannerClickedRequest>& type) {
  type.Field("bannerId", &OnAdsBannerClickedRequest::bannerId)
      .Field("gamePackageId", &OnAdsBannerClickedRequest::gamePackageId)
      .Field("os", &OnAdsBannerClickedRequest::os);
}

void OnAdsBannerViewedRequest::Describe(Type<OnAdsBannerViewedRequest>& type) {
  type.Field("rawBannerIds", &OnAdsBannerViewedRequest::rawBannerIds)
      .Field("gamePackageId", &OnAdsBannerViewedRequest::gamePackageId)
      .Field("os", &OnAdsBannerViewedRequest::os);
}
