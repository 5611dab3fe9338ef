#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/ScrollArea.h"

#include <algorithm>
#include <vector>

// Shows one row of a list.
template<class Data>
class ISetData {
public:
    virtual ~ISetData() = default;
    virtual void SetData(const Data& data) = 0;
};

// A list of any length that takes only a few views: one that has left the list's window at one end comes back
// at the other with its next row. Two empty objects, before and behind the views, are as high as all the rows
// that have none.
template<class View, class Data>
class InfinityScrollModel : public Component {
public:
    Event<View&, const Data&> OnElementSet; // a view has got a row

    int PoolSize() const { return poolSize; }
    const std::vector<Ref<View>>& Elements() const { return listElements; } // from the top

    // The list stays the caller's, who may add rows to it before he calls this again.
    virtual void SetModelList(std::vector<Data>& list, int newStep, int newTopIndex) {
        modelList = &list;
        step = newStep;
        topIndex = std::clamp(newTopIndex, 0, std::max(Count() - poolSize, 0));
        InitRects();
    }
    void StartDataInit() { InitData(0); }
    // From this row on. Views for which there is none keep theirs.
    void InitData(int offset) {
        const int end = std::min(poolSize, Count() - offset);
        for (int i = 0; i < end; ++i) SetElement(*listElements[i], offset + i);
    }

    // 1 shows the first row at the top, 0 has all of them above the window.
    void SetCurrentScrollPos(float scrollPosition) {
        if (Count() <= poolSize || listElements.empty()) return;
        const bool isFurtherDown = scrollPosition < bottomLimit;
        for (int i = 0; i < mostMoves; ++i) {
            if (isFurtherDown ? scrollPosition >= bottomLimit : scrollPosition <= topLimit) return;
            isFurtherDown ? AddToBottom() : AddToTop();
        }
    }
    // To be called whenever the scroll area has moved.
    void OnScroll() {
        if (Count() > 0) SetCurrentScrollPos(1 - scrollRect->content->Offset().y / RowsHeight(Count()));
    }

    void Clear() {
        if (modelList) modelList->clear();
        SetHeight(*topRect, 0);
        SetHeight(*bottomRect, 0);
    }

    void Fields(FieldList& f) override {
        f("poolSize", poolSize);
        f("topRect", topRect);
        f("bottomRect", bottomRect);
        f("scrollRect", scrollRect);
        f.Action("OnScroll", &InfinityScrollModel::OnScroll);
    }

protected:
    // Makes the views, each with AddElement.
    virtual void GenerateScrollElements() = 0;
    void AddElement(View& view) {
        listElements.push_back(&view);
        view.Object().SetIndex(bottomRect->Index());
    }

    int TopIndex() const { return topIndex; }

    Ref<ScrollArea> scrollRect; // its content's upper edge is at 0 when the first row is at the top

private:
    static constexpr int mostMoves = 10; // at once
    // So many rows stay ready above the window, and below its first one.
    static constexpr int rowsAbove = 4;
    static constexpr int rowsBelow = 8;

    int Count() const { return modelList ? static_cast<int>(modelList->size()) : 0; }
    float RowsHeight(int rows) const { return static_cast<float>(rows * step); }

    void SetElement(View& view, int row) {
        const Data& data = (*modelList)[static_cast<std::size_t>(row)];
        view.SetData(data);
        OnElementSet.Raise(view, data);
    }

    void InitRects() {
        const int rowsBehind = std::clamp(Count() - topIndex - poolSize, 0, Count());
        SetHeight(*topRect, RowsHeight(topIndex));
        SetHeight(*bottomRect, RowsHeight(rowsBehind));
        const float count = static_cast<float>(std::max(Count(), 1));
        topLimit = 1 - static_cast<float>(topIndex + rowsAbove) / count;
        bottomLimit = std::clamp(1 - static_cast<float>(topIndex + poolSize - rowsBelow) / count, 0.0f, 1.0f);
    }
    static void SetHeight(SceneObject& object, float height) { object.SetSize({object.Size().x, height}); }

    // The content stays as high as it is, so the list neither jumps nor stops.
    void AddToBottom() {
        if (topIndex + poolSize < Count()) {
            ++topIndex;
            std::ranges::rotate(listElements, listElements.begin() + 1);
            listElements.back()->Object().SetIndex(bottomRect->Index() - 1);
            SetElement(*listElements.back(), topIndex + poolSize - 1);
        }
        InitRects();
    }
    void AddToTop() {
        if (topIndex > 0) {
            --topIndex;
            std::ranges::rotate(listElements, listElements.end() - 1);
            listElements.front()->Object().SetIndex(topRect->Index() + 1);
            SetElement(*listElements.front(), topIndex);
        }
        InitRects();
    }

    int poolSize = 0;
    Ref<SceneObject> topRect;
    Ref<SceneObject> bottomRect;

    // Beyond them the views move up or down by a row.
    float topLimit = 1;
    float bottomLimit = 0;
    std::vector<Ref<View>> listElements;
    std::vector<Data>* modelList = nullptr;
    int topIndex = 0; // the row of the first view
    int step = 0;     // the height of a row
};
