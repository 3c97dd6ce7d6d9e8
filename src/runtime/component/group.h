#pragma once

#include "runtime/component/component.h"

namespace rillex {

class Group;

// Says where the elements of a group go.
class Layout : public Object {
public:
    virtual QSizeF measure(const Group& group) const = 0; // the size of all elements in their places
    virtual QSizeF arrange(Group& group, double width, double height) const = 0;
};

// Elements stay where they were put.
class FreeLayout : public Layout {
public:
    QSizeF measure(const Group& group) const override;
    QSizeF arrange(Group& group, double width, double height) const override;
};

// One after another.
class LineLayout : public Layout {
public:
    enum class Direction { Horizontal, Vertical };
    explicit LineLayout(Direction direction, double gap = 6) : direction(direction), gap(gap) {}

    Direction direction;
    double gap;
    double padding = 0;
    // 0 at the start, 0.5 in the middle, 1 at the end
    double align = 0;      // across the direction
    double alignAlong = 0; // of all elements together, where there is room

    QSizeF measure(const Group& group) const override;
    QSizeF arrange(Group& group, double width, double height) const override;
};

// Something larger than its place, which shows a part of itself: what a scroller scrolls.
class Viewport {
public:
    virtual ~Viewport() = default;
    virtual Component& view() = 0;
    virtual QSizeF contentSize() const = 0;
    virtual QPointF scrollPosition() const = 0;
    virtual void setScrollPosition(QPointF position) = 0; // kept within the content

    inline static const QString Scrolled = u"viewportScrolled"_s;        // the position changed
    inline static const QString ContentChanged = u"viewportResized"_s; // the size of the view or of its content
};

// Holds elements and lays them out.
class Group : public Component, public Viewport {
public:
    explicit Group(const Ref<Layout>& layout = make<FreeLayout>());

    void setLayout(const Ref<Layout>& layout);
    Layout* layout() const { return _layout.get(); }

    template <typename T> T* addElement(const Ref<T>& element)
    {
        _content->addChild(element);
        elementsChanged();
        return element;
    }
    template <typename T> T* addElement(T* element) { return addElement(Ref<T>(element)); }
    void removeElement(DisplayObject* element);
    void removeAllElements();
    int elementCount() const { return _content->childCount(); }
    DisplayObject* elementAt(int index) const { return _content->childAt(index); }
    Sprite* content() const { return _content; }

    // Shows only what lies within its own size.
    void setClips(bool clips);

    Component& view() override { return *this; }
    QSizeF contentSize() const override { return _contentSize; }
    QPointF scrollPosition() const override { return _scroll; }
    void setScrollPosition(QPointF position) override;

protected:
    void measure() override;
    void updateDisplayList(double width, double height) override;

private:
    void elementsChanged();

    Ref<Layout> _layout;
    Sprite* _content; // a child
    QSizeF _contentSize;
    QPointF _scroll;
    bool _clips = false;
};

} // namespace rillex
