#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "custom/view/scroller/sprite_scroller.h"
#include "gantt/model/gantt_constants.h"
#include "gantt/model/gantt_data_model.h"
#include "gantt/model/vo_gantt_style.h"

namespace rillex::gantt {

// Something that a chart scrolls. It is as large as all tasks or the whole timeline, but makes only what lies in its window.
class ChartContent : public custom::CustomSprite {
public:
    void setDataModel(const Ref<GanttDataModel>& model); // also the same one, after a change
    void setVoGanttStyle(const VOGanttStyle& style);
    void setWindow(const QRect& window);
    void setRowHeight(int height) { _rowHeight = height; } // before the data model

protected:
    using CustomSprite::CustomSprite;

    virtual void forgetItems() {} // model or style have changed
    virtual void fillWindow() = 0;
    void rebuild();

    int windowRight() const { return _window.x() + _window.width(); }
    QList<int> rowsInWindow() const;

    Ref<GanttDataModel> _model = make<GanttDataModel>();
    VOGanttStyle _style;
    QRect _window;
    int _rowHeight = std::max(1, GanttConstants::intRowH);
};

// Shows a part of some contents, which lie one above the other. Only calls scroll it, unless a kind says otherwise.
class ContentScroller : public custom::SpriteScroller {
public:
    ContentScroller();

    void setContentSize(int width, int height); // at least its own
    void setRowHeight(int height); // before the data model
    void setDataModel(const Ref<GanttDataModel>& model);
    void setVoGanttStyle(const VOGanttStyle& style);
    void resize() override;

protected:
    template <typename T> T* addContent() // in a kind's constructor
    {
        const Ref<T> content = make<T>();
        _contents.append(content);
        return content;
    }

    void createChildren() override;

private:
    void moveWindows();

    QList<Ref<ChartContent>> _contents;
    QSize _contentSize { 0, 0 };
};

void fillRect(Graphics& graphics, const QRectF& rect, quint32 color, double alpha = 1);

} // namespace rillex::gantt
