#include "engine/ui/RowList.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/touch/Input.h"
#include "engine/ui/Element.h"

static constexpr float SLIVER = 0.5f;  // canvas units; a row with less than this in view is treated as hidden

void RowList::Reload() {
  ends.clear();
  float end = 0;
  for (int i = 0, count = source ? source->GetNumberOfCells(*this) : 0; i < count; ++i)
    ends.push_back(end += source->GetCellViewSize(*this, i) * unit + spacing);
  SetExtent(*content, {content->Extent().x, std::max(end - spacing, 0.0f)});
  for (Row& row : rows) row.index = NOWHERE;
  shownFirst = 0;
  shownLast = NOWHERE;
  isStale = true;
  ScrollTo(Scrolled());
}

void RowList::JumpTo(int dataIndex) {
  ScrollTo(Begin(std::clamp(dataIndex, 0, static_cast<int>(ends.size()))));
  StopMovement();
}

int RowList::FirstVisible() const {
  return static_cast<int>(std::ranges::upper_bound(ends, Scrolled() + SLIVER) - ends.begin());
}

int RowList::LastVisible() const {
  const auto last = std::ranges::lower_bound(ends, Scrolled() + Object().Extent().y - SLIVER);
  return static_cast<int>(std::min(last - ends.begin(), std::ssize(ends) - 1));
}

// Fills the rows that come into view. Rows out of view stay active until they are reused: hiding and showing them would take
// more time.
void RowList::OnLateUpdate() {
  ScrollView::OnLateUpdate();
  if (!source) return;
  const int first = FirstVisible(), last = LastVisible();
  for (int i = first; i <= last; ++i)
    if ((i < shownFirst || i > shownLast) && std::ranges::find(rows, i, &Row::index) == rows.end()) Fill(i);
  shownFirst = first;
  shownLast = last;
  if (!std::exchange(isStale, false)) return;
  for (const Row& row : rows)
    if (row.index == NOWHERE) row.object->Hide();
}

void RowList::Fill(int dataIndex) {
  filling = dataIndex;
  TryCall(*this, [&] { source->GetCellView(*this, dataIndex); });
  filling = NOWHERE;
}

SceneObject& RowList::TakeRow(const SceneObject& kind) {
  const int first = FirstVisible(), last = LastVisible();
  const auto isFree = [&](const Row& row) { return row.kind == &kind && (row.index < first || row.index > last); };
  auto row = std::ranges::find_if(rows, isFree);
  if (row == rows.end()) row = rows.insert(row, {Instantiate(kind, content.get()), &kind, NOWHERE});
  row->index = filling;

  SceneObject& object = *row->object;
  engine->input.ReleaseControls(object);  // a finger that pressed the old row must not click the new one
  object.Show();
  const float begin = Begin(filling), height = ends.at(static_cast<size_t>(filling)) - begin - spacing;
  SetExtent(object, {object.Extent().x, height});
  const float top = content->LowerLeft().y + content->Extent().y;
  object.position.y += top - begin - height - object.LowerLeft().y - object.LocalPosition().y;
  return object;
}

void RowList::Describe(Type<RowList>& type) {
  type.Base<ScrollView>().Field("unit", &RowList::unit).Field("spacing", &RowList::spacing);
}
REGISTER_TYPE(RowList);
