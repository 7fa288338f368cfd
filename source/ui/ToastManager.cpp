#include "ui/ToastManager.h"

#include "engine/files/Resources.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Element.h"
#include "engine/ui/Layout.h"

static constexpr float RISE = 50, RISE_TIME = 2.5f;
static constexpr float EDGE = 10;  // canvas units by which the panel is larger than its text

void ToastManager::showToast(const std::string& text, std::function<void()> onDone) {
  if (!ToastHolder::Instance) return Log::Error("Can not find toast holder. Please add one");
  SceneObject* toast = toastPool.GetItem();
  if (!toast) toast = CreateToastObject();
  if (!toast) return;
  toast->SetParent(&ToastHolder::Instance->Object(), SceneObject::Keep::LOCAL_PLACE);
  toast->scale = glm::vec3(1);
  toast->Show();
  toast->Need<Toast>().showToast(*this, text, std::move(onDone));
}

void ToastManager::backToCache(SceneObject& toast) { toastPool.ReturnItem(toast); }

SceneObject* ToastManager::CreateToastObject() {
  const SceneObject* found = engine->resources.Load<SceneObject>("Toast");
  if (!found || !found->Get<Toast>() || !found->GetBelow<Text>(SceneObject::Search::ALL))
    return Log::Error("the template \"Toast\" is missing, or it has no Toast or no Text"), nullptr;
  SceneObject& toast = Instantiate(*found);
  toastPool.Add(toast);
  return &toast;
}

void Toast::showToast(IToastOwner& newOwner, const std::string& text, std::function<void()> whenDone) {
  owner = &newOwner;
  onDone = std::move(whenDone);
  Object().position = {0, startPosition, 0};
  Text* message = Object().GetBelow<Text>();
  message->text = text;
  FitToText(*message);

  KillTweens(*this);
  TweenY(Object(), startPosition + RISE, RISE_TIME).SetId(*this).OnEnd(this, &Toast::OnComplete);
}

void Toast::FitToText(const Text& message) {
  UpdateLayout(Object());
  SetExtent(Object(), message.Object().Extent() + glm::vec2(EDGE));
}

void Toast::OnComplete() {
  Object().Hide();
  owner->backToCache(Object());
  if (const auto done = std::exchange(onDone, {})) done();  // onDone is cleared first, because `done` may reuse this toast
}

void Toast::Describe(Type<Toast>& type) { type.Field("startPosition", &Toast::startPosition); }

template class Singleton<ToastManager>;
REGISTER_TYPE(ToastHolder);
REGISTER_TYPE(ToastManager);
REGISTER_TYPE(Toast);
