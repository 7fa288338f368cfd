#pragma once

#include <vector>

#include "engine/ui/Controls.h"

class RowList;

// Says what a list of rows shows. Rows are counted from 0.
class RowSource {
 public:
  virtual ~RowSource() = default;
  virtual int GetNumberOfCells(const RowList& list) const = 0;
  virtual float GetCellViewSize(const RowList& list, int dataIndex) const = 0;  // how high it is
  virtual void GetCellView(RowList& list, int dataIndex) = 0;                   // takes a row from the list and fills it
};

// A scroll view over any number of rows that has only as many objects as are seen: what has slipped out of sight is filled
// anew for what comes. Its content hangs from the top and holds nothing but rows.
class RowList : public ScrollView {
 public:
  Ref<RowSource> source;
  float unit = 1;     // canvas units to one of the source's heights
  float spacing = 0;  // canvas units

  void Reload();               // asks the source for everything again; the list stays where it is
  void JumpTo(int dataIndex);  // this row at the upper edge, as far as the end of the list allows
  int FirstSeen() const;
  int LastSeen() const;  // -1 when there is nothing to see

  // For the source: an object made from this template. It keeps what it showed before.
  SceneObject& Take(const SceneObject& kind);
  template <class T>
    requires std::is_base_of_v<Component, T>
  T& Take(const T& kind) {
    return Take(kind.Object()).template Need<T>();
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

  std::vector<float> ends;  // of each row with the space below it, from the upper end of the content
  std::vector<Row> rows;
  int shownFirst = 0, shownLast = NOWHERE;  // in the frame before: one that can't be filled is asked for only once
  int filling = NOWHERE;
  bool isStale = false;
};
