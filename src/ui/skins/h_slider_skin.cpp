/*
 * Draws a slider from three stacked children: the track, the fill and the thumb button. Layout
 * sizes the track and thumb and centres them vertically, but leaves the thumb's horizontal place
 * and the fill's width alone. updateBG draws the fill from the thumb's position, so it has to run
 * after the thumb has moved. The mini skin keeps this course and replaces the thumb's size, the
 * track's drawing and the thumb's skin through virtual methods. The skin also gives its host a
 * factory for the tip that shows the value.
 */
#include "ui/skins/h_slider_skin.h"

#include "runtime/component/button_skin.h"
#include "runtime/display/shape.h"
#include "runtime/display/text_field.h"
#include "runtime/object/properties.h"
#include "ui/controls/vx_h_slider.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

namespace {

struct ThumbColors {
    QString outer;
    QString inner;
};

// A disc whose radius is half the width, so it needs a square thumb. States missing from the
// table, such as "disabled", are drawn in grey700.
class HSliderThumbSkin : public ButtonSkin {
protected:
    void drawBackground(double width, double height) override
    {
        static const QHash<QString, QString> colors { { u"over"_s, u"primary"_s }, { u"down"_s, u"primaryDown"_s } };
        graphics().beginFill(VXStyleUtils::getColor(colors.value(currentState(), u"grey700"_s)));
        graphics().drawCircle(width / 2, height / 2, width / 2);
        graphics().endFill();
    }
};

class MiniHSliderThumbSkin : public ButtonSkin {
protected:
    void drawBackground(double width, double height) override
    {
        static const QHash<QString, ThumbColors> colors {
            { u"over"_s, { u"Secondary07"_s, u"White"_s } },
            { u"down"_s, { u"Secondary07"_s, u"Secondary07"_s } },
            { u"disabled"_s, { u"Netural01"_s, u"White"_s } },
        };
        // Fallback for states that the table lacks, such as "up".
        const ThumbColors color = colors.value(currentState(), { u"Netural05"_s, u"White"_s });
        graphics().beginFill(VXStyleUtils::getColor(color.outer));
        graphics().drawRect(0, 0, width, height);
        graphics().endFill();
        graphics().beginFill(VXStyleUtils::getColor(color.inner));
        // Painted over the outer box with an inset of 1, which leaves a frame one unit thick. When
        // pressed, both colours are the same and the thumb looks solid.
        graphics().drawRect(1, 1, width - 2, height - 2);
        graphics().endFill();
    }
};

// Shows the value above the thumb.
class DataTip : public Component {
public:
    explicit DataTip(const QString& backgroundColor) : _backgroundColor(backgroundColor)
    {
        setMinWidth(40);
        setMinHeight(24);
        // At the minimum height of 24 the tip ends at -10; a taller one reaches further down.
        setY(-34);
    }

    QString data() const { return _label->text(); }
    void setData(const QString& value)
    {
        _label->setText(value);
        // A new text can change the label's width, so the tip must be measured again as well as
        // redrawn, or the box would no longer fit.
        invalidateSize();
        invalidateDisplayList();
    }

    // Makes the value reachable by the name "data", for callers that don't know this local type.
    const PropertyTable& properties() const override
    {
        static const PropertyTable table(Component::properties(), { accessor<&DataTip::data, &DataTip::setData>(u"data"_s) });
        return table;
    }

protected:
    // A label 50 wide gives a tip 62 wide, with 6 left free at either side.
    void measure() override { setMeasuredSize(_label->width() + 12, _label->height() + 4); }
    void updateDisplayList(double width, double height) override
    {
        graphics().clear();
        graphics().beginFill(VXStyleUtils::getColor(_backgroundColor));
        graphics().drawRoundRect(0, 0, width, height, 3);
        graphics().endFill();
        _label->move((width - _label->width()) / 2, (height - _label->height()) / 2);
    }

private:
    static Ref<TextField> createLabel()
    {
        const Ref<TextField> label = VXStyleUtils::stylizedTextField(100, 16, u"darkTooltipText"_s);
        // Without wrapping, auto size can widen the field along with the value, and measure relies
        // on that width.
        label->setWraps(false);
        label->setAutoSize(AutoSize::Left);
        return label;
    }

    QString _backgroundColor;
    // Created along with the tip, so setData has a label to write to before any layout.
    TextField* _label = addChild(createLabel());
};

} // namespace

HSliderSkin::HSliderSkin()
{
    setAcceptsPointer(false);
    setMinHeight(11);
}

const VXHSlider* HSliderSkin::slider() const
{
    return hostAs<VXHSlider>();
}

// Without a VXHSlider as host the track is 1 high.
int HSliderSkin::trackHeight() const
{
    return slider() ? slider()->trackHeight : 1;
}

void HSliderSkin::createChildren()
{
    Skin::createChildren();
    _track = addChild(make<Component>());
    _fillRect = addChild(make<Shape>());
    const auto thumb = make<Button>();
    thumb->setTakesTab(false); // the slider does
    // The lambda calls the virtual createThumbSkin when a skin is needed, so a subclass can supply
    // its own. It holds a plain pointer to this skin and may run only while the skin exists.
    thumb->setStyle(u"skinClass"_s, make<SkinFactory>([this] { return createThumbSkin(); }));
    _thumb = addChild(thumb);
    if (!slider())
        return;
    // The host stores this factory among its styles, so a strong reference back to the slider
    // would form a cycle. The colour is read as a tip is made; a later change shows in the next
    // tip.
    host()->setStyle(u"dataTipFactory"_s, make<DataTipFactory>([slider = Weak<const VXHSlider>(slider())] {
        const QString color = slider ? slider->dataTipBackgroundColor : QString();
        return make<DataTip>(color.isEmpty() ? u"grey800"_s : color);
    }));
}

DisplayObject* HSliderSkin::part(const QString& name) const
{
    if (name == u"track"_s)
        return _track;
    return name == u"thumb"_s ? static_cast<DisplayObject*>(_thumb) : nullptr;
}

void HSliderSkin::measure()
{
    setMeasuredSize(100, thumbSize().height());
}

void HSliderSkin::layoutContents(double width, double height)
{
    const QSizeF thumb = thumbSize();
    // Truncated before halving, so half units are possible: height 14 and track 3 give 5.5.
    const double trackY = std::trunc(height - trackHeight()) / 2;
    _track->setActualSize(width, trackHeight());
    _track->setY(trackY);
    // Layout runs repeatedly and drawTrack doesn't clear, so old tracks would pile up otherwise.
    _track->graphics().clear();
    drawTrack(_track->graphics(), width, trackHeight());
    _fillRect->setY(trackY);
    _thumb->setActualSize(thumb.width(), thumb.height());
    _thumb->setY(std::trunc(height - thumb.height()) / 2);
    setAlpha(currentState() == u"disabled"_s ? 0.5 : 1);
    graphics().beginFill(0, 0); // the track can be pressed at any height
    graphics().drawRect(0, 0, width, height);
    graphics().endFill();
}

// Fills from the left end to the thumb's left edge: a thumb at x 40 on a track 3 high gives a box
// of 40 by 3. A change of the style "backgroundColor" shows after the next call.
void HSliderSkin::updateBG()
{
    _fillRect->graphics().clear();
    _fillRect->graphics().beginFill(static_cast<quint32>(host()->style(u"backgroundColor"_s).toInteger()));
    _fillRect->graphics().drawRect(0, 0, _thumb->x(), trackHeight());
    _fillRect->graphics().endFill();
}

QSizeF HSliderSkin::thumbSize() const
{
    return { 14, 14 };
}

void HSliderSkin::drawTrack(Graphics& surface, double width, double height)
{
    surface.beginFill(VXStyleUtils::getColor(u"grey500"_s));
    surface.drawRect(0, 0, width, height);
    surface.endFill();
}

Ref<Skin> HSliderSkin::createThumbSkin() const
{
    return make<HSliderThumbSkin>();
}

QSizeF MiniHSliderSkin::thumbSize() const
{
    // Stands out 4 above and below the track; a track 4 high makes a thumb 12 high, which is also
    // the measured height.
    return { 8, trackHeight() + 8.0 };
}

void MiniHSliderSkin::drawTrack(Graphics& surface, double width, double height)
{
    surface.beginFill(VXStyleUtils::getColor(u"Netural03"_s));
    surface.drawRoundRect(0, 0, width, height, 2);
    surface.endFill();
}

Ref<Skin> MiniHSliderSkin::createThumbSkin() const
{
    return make<MiniHSliderThumbSkin>();
}

} // namespace rillex::ui
