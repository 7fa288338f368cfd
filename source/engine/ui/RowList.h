#pragma once

#include <vector>

#include "engine/ui/Controls.h"

class RowList;

// Provides the rows of a RowList. Rows are counted from 0.
class RowSource {
 public:
  virtual ~RowSource() = default;
  virtual int GetNumberOfCells(const RowList& list) const = 0;
  virtual float GetCellViewSize(const RowList& list, int dataIndex) const = 0;  // the row's height
  virtual void GetCellView(RowList& list, int dataIndex) = 0;  // shows the row on an object that list.TakeRow() returns
};

// A scroll view for any number of rows. It only needs objects for the visible rows: when a row scrolls out of view, its
// object is reused for another row. The content is anchored at the top and holds only rows.
class RowList : public ScrollView {
 public:
  Ref<RowSource> source;
  float unit = 1;     // factor from the source's row heights to canvas units
  float spacing = 0;  // between two rows, in canvas units

  void Reload();               // fetches everything from the source again; keeps the scroll position
  void JumpTo(int dataIndex);  // scrolls until this row is at the top, or the list is at its end
  int FirstVisible() const;
  int LastVisible() const;  // -1: none

  // Returns an object for the row that RowSource::GetCellView has to fill. Only GetCellView may call this. The object is a
  // copy of the template `kind`, and may show another row until it is filled.
  SceneObject& TakeRow(const SceneObject& kind);
  template <class T>
    requires std::is_base_of_v<Component, T>
  T& TakeRow(const T& kind) {
    return TakeRow(kind.Object()).template Need<T>();
  }

  void OnLateUpdate() override;
  static void Describe(Type<RowList>& type);

 private:
  static constexpr int NOWHERE = -1;
  struct Row {
    Ref<SceneObject> object;
    const SceneObject* kind;
    int index;
  };
  float Begin(int dataIndex) const { return dataIndex > 0 ? ends[static_cast<size_t>(dataIndex) - 1] : 0; }
  void Fill(int dataIndex);

  std::vector<float> ends;  // distance from the top of the content to the end of each row and its spacing
  std::vector<Row> rows;
  // The first and the last row that were visible in the previous frame. Rows in this range aren't filled again, even if an
  // error has kept one of them empty.
  int shownFirst = 0, shownLast = NOWHERE;
  int filling = NOWHERE;
  bool isStale = false;
};
