#pragma once

#include "runtime/component/component.h"
#include "runtime/component/release.h"
#include "ui/controls/highlightable.h"

#include <QImage>

namespace rillex::ui {

// The base of the UI's own components. It has a background in a palette colour, and stands on whole pixels.
//
// What a setter stores shows with the next display update, which calls resize() and then drawBG(); repaint() shows it at
// once.
class VXComponent : public Component, public Releasable, public Highlightable {
public:
    void move(double x, double y) override;
    void setWidth(double width) override;
    void setHeight(double height) override;

    QString backgroundColor = u"white"_s;
    double backgroundAlpha = 1;
    QString strokeColor; // for those that draw an outline
    QString dividerColor = u"coolGrey"_s;
    QString textColor;
    QString theme;
    bool isTransparent() const { return _transparent; }
    void setTransparent(bool transparent); // draws no background
    bool dropShadow() const { return _dropShadow; }
    void setDropShadow(bool shadow); // without one the component has no filters at all
    void applyPopupBlur(double transparency, double blur, const QString& colorName); // of what lies behind, while it is a modal pop-up
    int appScaleFactor() const;

    // What draws the background instead.
    std::function<void()> drawBackgroundFuncion;
    std::function<void(VXComponent&)> drawAdvBGFunction;

    virtual void resize() {} // places the children
    virtual void repaint() { drawBG(); }
    // In the place of the colour, from now on: a picture in tiles, or one copy of it. A null picture keeps the former one.
    void drawImageBg(const QImage& picture, bool repeatFill = false);

    // Lines of one pixel above the background, until it is drawn anew.
    void drawDivider(double x, int length, const QString& colorName, double alpha = 1); // upright, in the middle of the height
    void drawSmallDivider(double x, int length, double y, const QString& colorName, double alpha = 1);
    virtual void drawLine(QPointF from, QPointF to, const QString& colorName, double alpha = 1);

    // Listeners that are kept to be removed together.
    void addEventHandler(DisplayObject* target, const QString& type, const EventListener& handler);
    void removeEventHandler(DisplayObject* target, const QString& type, const EventListener& handler);
    void removeAllEvents();

    // By name; an Error for one that the target lacks.
    void addProperty(DisplayObject* target, const QString& name, const Value& value);
    void addProperties(DisplayObject* target, const Record& values);

    void applyIconColor(DisplayObject* icon, quint32 color);
    void removeAllItems() override;
    const PropertyTable& properties() const override;

protected:
    void updateDisplayList(double width, double height) override;
    virtual void drawBG();
    virtual void applyDropShadow();
    void setLine(const QString& colorName, double alpha = 1); // a sharp one of one pixel, for what is drawn next

private:
    struct Handler {
        Weak<DisplayObject> target;
        QString type;
        EventListener listener;
    };

    bool _transparent = false;
    bool _dropShadow = false;
    QImage _picture;
    bool _repeatFill = false;
    QList<Handler> _handlers;
};

} // namespace rillex::ui
