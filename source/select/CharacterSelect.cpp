#include "select/CharacterSelect.h"

#include "ads/AdUnlock.h"
#include "ads/AdsManager.h"
#include "audio/ScreenMusic.h"
#include "core/ChoiceKeys.h"
#include "core/CommonExtensions.h"
#include "core/DisplayUtils.h"
#include "core/GameAnalytics.h"
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/scene/World.h"
#include "stage/Character.h"
#include "state/Saved.h"
#include "travel/SceneController.h"
#include "ui/ToastManager.h"

REGISTER_TYPE(CharacterSelect);

void CharacterSelect::Describe(Type<CharacterSelect>& type) {
  type.Field("selectId", &CharacterSelect::selectId)
      .Field("prefabFolder", &CharacterSelect::prefabFolder)
      .Field("isResetPosition", &CharacterSelect::isResetPosition)
      .Field("isLoadAsync", &CharacterSelect::isLoadAsync)
      .Field("customScale", &CharacterSelect::customScale)
      .Field("listSpriteDefault", &CharacterSelect::listSpriteDefault)
      .Field("tParentIcon", &CharacterSelect::tParentIcon)
      .Field("tCharacterShow", &CharacterSelect::tCharacterShow)
      .Field("gButtonUse", &CharacterSelect::gButtonUse)
      .Field("gButtonUnlockAds", &CharacterSelect::gButtonUnlockAds)
      .Field("gButtonUnlockCoin", &CharacterSelect::gButtonUnlockCoin)
      .Field("tCoinNumber", &CharacterSelect::tCoinNumber)
      .Field("tName", &CharacterSelect::tName)
      .Field("tDescription", &CharacterSelect::tDescription)
      .Field("scrollRect", &CharacterSelect::scrollRect)
      .Field("tabCharacter", &CharacterSelect::tabCharacter)
      .Field("listDisable", &CharacterSelect::listDisable)
      .Field("nextButton", &CharacterSelect::nextButton)
      .Field("onCharacterChange", &CharacterSelect::onCharacterChange)
      .Action("Open", static_cast<void (CharacterSelect::*)()>(&CharacterSelect::Open))
      .Action("Close", &CharacterSelect::Close)
      .Action("OnPreviewUse", &CharacterSelect::OnPreviewUse)
      .Action("OnPreviewUnlockWithAds", &CharacterSelect::OnPreviewUnlockWithAds)
      .Action("OnUnlockWithCoin", &CharacterSelect::OnUnlockWithCoin)
      .Action("Reset", &CharacterSelect::Reset);
}

CharacterSelect::Names CharacterSelect::GetNames() const {
  return {ChoiceKeys::InUse(selectId), ChoiceKeys::Unlocked(selectId),
          "Game:" + selectId + "CharacterSelect:", "Game:" + selectId + "CharacterUnlock:"};
}

// --- opening and closing ---------------------------------------------------------------------------------------------

void CharacterSelect::OnStart() {
  if (nextButton) nextButton->onClick.added.Add(this, &CharacterSelect::OnNextClick);
}

// Loads the preview each time the screen opens, because the last preview may be outdated, or its loading may have been
// stopped when the screen closed.
void CharacterSelect::OnEnable() {
  if (!isInitialized)
    InitCells();
  else if (selectedCell)
    OnCellClick(*selectedCell);
}

void CharacterSelect::Open() {
  if (tabCharacter) tabCharacter->setActive(true);
  Object().Show();
  if (!isInitialized) InitCells();
  for (const Ref<SceneObject>& object : listDisable) object->Hide();
}

void CharacterSelect::Open(std::function<void()> newOnNext) {
  if (newOnNext) onNext = std::move(newOnNext);
  nextButton->Object().Show();
  Open();
}

void CharacterSelect::OnNextClick() {
  if (onNext) onNext();
}

void CharacterSelect::Close() {
  Object().Hide();
  AdsManager::ShowAdsAndLoading(false);
  for (const Ref<SceneObject>& object : listDisable) object->Show();
}

// --- the cells -------------------------------------------------------------------------------------------------------

void CharacterSelect::InitCells() {
  isInitialized = true;
  for (const std::string& id : listSpriteDefault) engine->preferences.SetInt(GetNames().unlocked + id, 1);
  UpdateState();
  OnSelectLastCell();
  DisplayUtils::ScrollTo(*scrollRect, 0, 1);
}

void CharacterSelect::UpdateState() {
  for (const auto& child : tParentIcon->Children())
    if (auto* cell = child->IsActiveSelf() ? child->Get<CharacterSelectCell>() : nullptr) UpdateStateCell(*cell);
}

void CharacterSelect::UpdateStateCell(CharacterSelectCell& cell) {
  const Names names = GetNames();
  const std::string& id = cell.characterModel;
  const auto& cells = tParentIcon->Children();
  const auto* first = cells.empty() ? nullptr : cells.front()->Get<CharacterSelectCell>();
  const bool isInUse = Saved::Text(names.inUse, first ? first->characterModel : "") == id;
  const bool isSelected = selectedCell && selectedCell->characterModel == id;
  cell.UpdateStatus(Saved::Int(names.unlocked + id) == 0, isSelected, isInUse);
  if (isInUse && !selectedCell) selectedCell = cell;
}

void CharacterSelect::OnCellClick(CharacterSelectCell& cell) {
  engine->screen.Dissolve();
  CommonExtensions::DestroyAllChildren(*tCharacterShow);
  preview = nullptr;
  previewRoutine.Stop();
  previewRoutine = Run(OnCellClickCor(cell));
}

void CharacterSelect::OnSelectLastCell() {
  if (!selectedCell) return;
  OnCellClick(*selectedCell);
  UseCell(*selectedCell);
}

void CharacterSelect::Select(CharacterSelectCell& cell) {
  selectedCell = cell;
  UpdateState();
  ShowButtons();
  const bool isForAd = cell.eventId.empty();
  gButtonUnlockAds->GetBelow<Text>(SceneObject::Search::ALL)->text = isForAd ? "FREE" : "EVENT";
  if (SceneObject* film = gButtonUnlockAds->Child("InUse")) film->SetActive(isForAd);
  if (SceneObject* sign = gButtonUnlockAds->Child("Event")) sign->SetActive(!isForAd);
  if (tCoinNumber) tCoinNumber->text = std::to_string(cell.coin);
  if (tName) tName->text = cell.GetDisplayName();
  if (tDescription) tDescription->text = cell.characterDescription;
}

void CharacterSelect::ShowButtons() {
  if (!selectedCell) return;
  const CharacterSelectCell& cell = *selectedCell;
  gButtonUse->SetActive(!cell.isLock && !cell.isInUse);
  gButtonUnlockAds->SetActive(cell.isLock && cell.coin < 1);
  if (gButtonUnlockCoin) gButtonUnlockCoin->SetActive(cell.isLock && cell.coin > 0 && cell.eventId.empty());
}

// --- the preview -----------------------------------------------------------------------------------------------------

Routine CharacterSelect::OnCellClickCor(Ref<CharacterSelectCell> cell) {
  co_await ShowModel(prefabFolder + "/" + cell->characterModel);
  if (!preview) co_return;
  ShowCompanion(*cell);
  Select(*cell);
  if (auto* singer = preview->Get<Character>()) co_await SingPhrase(singer);
}

Routine CharacterSelect::SingPhrase(Ref<Character> singer) {
  constexpr float BETWEEN_NOTES = 0.5f;
  for (const int lane : {1, 2, 0, 3}) {
    co_await Seconds(BETWEEN_NOTES);
    singer->Sing(lane);
  }
}

Routine CharacterSelect::ShowModel(std::string name) {
  const SceneObject* model = isLoadAsync ? co_await LoadLater<SceneObject>(name) : engine->resources.Load<SceneObject>(name);
  if (!model) {
    // Vietnamese for "... does not exist in Resources/{}. Check the character's id in ..."
    Log::Error(
        "Character selection khong ton tai trong Resources/{}. Kiem tra lai id cua nhan vat trong "
        "CharacterSelectCell->characterModel",
        prefabFolder);
    co_return;
  }
  engine->screen.Dissolve();  // fades in the new preview
  preview = Instantiate(*model, tCharacterShow.get());
  if (isResetPosition) preview->SetLocalPosition(glm::vec3(0));
  preview->rotation = glm::vec3(0);
  if (const auto* character = preview->Get<Character>()) preview->scale = glm::vec3(character->characterSelectionScale);
  preview->scale *= customScale;
  AddPreviewBeat(*preview);
}

// Makes the object move on the beat of the screen's music. Without music, the object gets a beat of its own.
void CharacterSelect::AddPreviewBeat(SceneObject& object) {
  auto* music = Object().GetAbove<ScreenMusic>();
  if (!music) return CommonExtensions::AddBeatTick(object);
  std::erase_if(music->listTick, [](const Ref<SceneObject>& listed) { return !listed; });
  music->listTick.emplace_back(object);
}

void CharacterSelect::ShowCompanion(const CharacterSelectCell& cell) {
  if (!cell.companion) return;
  SceneObject& companion = Instantiate(*cell.companion, tCharacterShow.get());
  companion.position *= customScale;
  companion.scale *= customScale;
  AddPreviewBeat(companion);
}

// --- choosing --------------------------------------------------------------------------------------------------------

void CharacterSelect::UseCell(CharacterSelectCell& cell) {
  const Names names = GetNames();
  const std::string& id = cell.characterModel;
  if (Saved::Int(names.unlocked + id) == 0) return;  // a locked item can be viewed, but not used
  if (Saved::Text(names.inUse, listSpriteDefault.at(0)) != id) onCharacterChange.Raise();
  Saved::Write(names.inUse, id);
  UpdateState();
  ShowButtons();
}

void CharacterSelect::OnPreviewUse() {
  if (!selectedCell) return;
  UseCell(*selectedCell);
  GameAnalytics::SendDesignEvent(GetNames().onChosen + selectedCell->characterModel, 1);
}

static void GoToEvent(const std::string& scene) {
  if (!engine->scenes.Exists(scene)) return ToastManager::Instance()->showToast("This event hasn't begun yet!");
  auto* controller = engine->world.Find<SceneController>();
  return controller ? controller->LoadScene(scene) : Log::Error("NOT FOUND SceneController in scene");
}

// Unlocks the item for which the button was pressed, even if the player selects another one during the advertisement.
void CharacterSelect::OnPreviewUnlockWithAds() {
  if (!selectedCell) return;
  const Ref<CharacterSelectCell> cell = selectedCell;
  if (!cell->eventId.empty()) return GoToEvent(cell->eventId);
  const Names names = GetNames();
  UnlockByAd(*this,
             {.unlock = [key = names.unlocked + cell->characterModel] { Saved::Write(key, 1); },
              .event = names.onUnlocked + cell->characterModel,
              .value = 1,
              .onNoAd = "No ads or internet avaiable now! Please try later!"},
             [this, cell] { UseCell(*cell); });
}

void CharacterSelect::Reset() {
  engine->preferences.Delete(GetNames().inUse);
  UpdateState();
}
