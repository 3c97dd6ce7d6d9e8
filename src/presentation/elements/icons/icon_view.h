#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "presentation/slide/element_view.h"
#include "runtime/time/timer.h"

namespace rillex {
class DataEvent;
}

namespace rillex::presentation {

// The root below which "/icons/fxg/" lies.
QString iconBasePath();

// One vector icon, fitted into the view, with its parts "path1" in one colour. Each fetch ends with Event::Complete, bubbling:
// half a second after the icon is drawn, or at once when there is none to draw.
class IconView : public custom::CustomSprite, public AnimatedView {
public:
    IconView();

    const Xml& data() const { return _data; }
    void setData(const Xml& node); // takes the colour anew; the icon that shows already keeps its old one
    void changeIcon(const QString& name); // "icons/fxg/Drop"
    void updateDisplay(const QString& path); // "/icons/fxg/Drop.xml"
    void updateDisplaySimply(const Xml& artwork, const QString& path); // as it is, without a report
    void update(); // fetches and colours the icon again

    quint32 iconColor() const { return _iconColor; }
    void setIconColor(quint32 color) { _iconColor = color; } // for the next update()
    QString iconName() const;
    double numWidth() const; // of the icon as it shows
    double numHeight() const;

    void playAnimation(bool autoPlay = false) override; // a fade; its end is not told
    void resize() override;
    void removeAllItems() override;

protected:
    virtual quint32 colorOfSurroundings() const = 0;
    virtual QString pathOf(const Xml& node) const;
    virtual Xml exportedArtwork(const QString& /*path*/) const { return {}; }

private:
    void stopFetching();
    void loaded(DataEvent& event);
    void show(const Xml& artwork);
    void render(const Xml& artwork, const EventListener& drawn);
    void completeIn(double milliseconds);

    Xml _data;
    QString _iconPath;
    quint32 _iconColor = 0;
    Ref<Sprite> _contents; // null once the view is released
    QRectF _view; // of the artwork
    Ref<EventDispatcher> _pending; // the loader, then the renderer
    Timer _completion;
};

} // namespace rillex::presentation
