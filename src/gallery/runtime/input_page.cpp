/*
 * Builds the gallery page for input, where the visitor types, clicks, drags and turns the wheel.
 * fillInputPage puts text fields into a form and gives the other cards small sprites that each
 * keep their own state: Counter a number of clicks, DragField a disc, Tank a level. These register
 * their listeners in the constructor and redraw themselves when something changes. Journal stands
 * apart: it listens on the stage in the capture phase and lists what happens to the others, even
 * where a control stops an event from going further.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "runtime/display/shape.h"
#include "runtime/display/stage.h"

#include <QKeySequence>

namespace rillex::gallery {

namespace {

// A button that counts its clicks.
class Counter : public Sprite {
public:
    // counted is the event type that raises the number, so one class serves for clicks, double
    // clicks and releases outside. The label starts empty, and showCount fills it at the end.
    Counter(const QString& text, const QString& counted) : _text(text), _label(addChild(label({}, 14, 0xffffff, u"Roberto_Medium"_s)))
    {
        setHandCursor(true);
        // Double clicks are asked for just where they are counted.
        setAcceptsDoubleClick(counted == PointerEvent::DoubleClick);
        addEventListener(PointerEvent::RollOver, { this, [this](Event&) { draw(0xff9650); } });
        addEventListener(PointerEvent::RollOut, { this, [this](Event&) { draw(colors::orange); } });
        addEventListener(PointerEvent::Down, { this, [this](Event&) { draw(0xd9631a); } });
        // A release over the button leaves the pointer on it, so the colour goes back to that of
        // RollOver and not to the resting one.
        addEventListener(PointerEvent::Up, { this, [this](Event&) { draw(0xff9650); } });
        addEventListener(counted, { this, &Counter::count });
        draw(colors::orange);
        showCount();
    }

private:
    void count()
    {
        ++_count;
        showCount();
    }

    void showCount()
    {
        // Before the first event the bare text is shown, later for instance "Click: 3".
        _label->setText(_count ? u"%1: %2"_s.arg(_text).arg(_count) : _text);
        // The label's size follows its text, so it is centred again on (100, 20), the middle of
        // the button, after each change.
        _label->move(100 - _label->width() / 2, 20 - _label->height() / 2);
    }

    void draw(quint32 color)
    {
        // Without clearing, each change of colour would add another shape on top of the old ones.
        graphics().clear();
        graphics().beginFill(color);
        graphics().drawRoundRect(0, 0, 200, 40, 20);
        graphics().endFill();
    }

    QString _text;
    int _count = 0;
    TextField* _label;
};

// A disc that can be dragged about its field, and no further.
class DragField : public Sprite {
public:
    DragField(double width, double height)
    {
        graphics().setLine({ .width = 1, .paint = SolidPaint { colors::line }, .pixelSnapping = true });
        graphics().beginFill(colors::ground);
        graphics().drawRect(0, 0, width, height);
        _disc->graphics().beginFill(colors::water);
        _disc->graphics().drawCircle(0, 0, radius);
        _disc->move(width / 2, height / 2);
        _disc->setHandCursor(true);
        // The disc is drawn round its own origin, so the bounds hold for its centre and are
        // smaller than the field by the radius. In a field of 448 by 244 the centre may go from 16
        // to 432 and from 16 to 228.
        const QRectF bounds = QRectF(0, 0, width, height).adjusted(radius, radius, -radius, -radius);
        // bounds is captured by value, because the listener runs long after the constructor has
        // returned.
        _disc->addEventListener(PointerEvent::Down, { this, [this, bounds](Event&) { _disc->startDrag(false, bounds); } });
    }

private:
    static constexpr double radius = 16;
    Sprite* _disc = addChild(make<Sprite>());
};

// A tank that the wheel fills and empties.
class Tank : public Sprite {
public:
    Tank(double width, double height) : _size(width, height), _label(addChild(label({}, 20, colors::ink, u"Roberto_Bold"_s)))
    {
        addEventListener(PointerEvent::Wheel, { this, &Tank::turn });
        show();
    }

private:
    void turn(PointerEvent& event)
    {
        event.stopPropagation(); // the page would scroll
        // One unit of delta is five percent. The clamp keeps the level within 0 to 100, on which
        // the drawing in show relies.
        _level = std::clamp(_level + event.delta * 5, 0.0, 100.0);
        show();
    }

    void show()
    {
        // y grows downwards, so the surface is measured from the top: a level of 60 in a height of
        // 244 gives 97.6.
        const double surface = _size.height() * (1 - _level / 100);
        graphics().clear();
        graphics().beginFill(colors::ground);
        graphics().drawRoundRect(0, 0, _size.width(), _size.height(), 8);
        graphics().endFill();
        // Near the top the water has to follow the round corners of the tank; lower down its
        // surface is straight. At a level of 100 the surface is 0 and the rim 8, at 95 the surface
        // is 12.2 and the rim 0.
        const double rim = surface < 8 ? 8 : 0;
        graphics().beginFill(0x9fd5f0);
        graphics().drawRoundRect(
            0, surface, _size.width(), _size.height() - surface, { .topLeft = rim, .topRight = rim, .bottomLeft = 8, .bottomRight = 8 });
        graphics().endFill();
        // The second percent sign has no digit after it, so arg leaves it alone and the text reads
        // "60 %".
        _label->setText(u"%1 %"_s.arg(_level));
        _label->move((_size.width() - _label->width()) / 2, (_size.height() - _label->height()) / 2);
    }

    QSizeF _size;
    double _level = 60;
    TextField* _label;
};

// The last things that happened anywhere on the stage.
class Journal : public Sprite {
public:
    // stage() is needed for listening, so that waits until the journal has been added.
    explicit Journal(int lines) : _lines(lines) { addEventListener(Event::AddedToStage, { this, &Journal::listen }); }

private:
    void listen()
    {
        // In the capture phase the stage gets its turn before the target. The wheel over the tank
        // is therefore noted although Tank::turn stops the event.
        for (const QString& type : { PointerEvent::Down, PointerEvent::Up, PointerEvent::UpOutside, PointerEvent::Click, PointerEvent::DoubleClick,
                 PointerEvent::Wheel, PointerEvent::Over })
            stage()->addEventListener(type, { this, &Journal::notePointer }, Capture::Yes);
        stage()->addEventListener(KeyEvent::Down, { this, &Journal::noteKey }, Capture::Yes);
        for (const QString& type : { FocusEvent::In, FocusEvent::Out })
            stage()->addEventListener(type, { this, [this](Event& event) { note(event, {}); } }, Capture::Yes);
        for (const QString& type : { Event::Activate, Event::Deactivate, Event::PointerLeave, Event::Resize })
            stage()->addEventListener(type, { this, [this](Event& event) { note(event, {}); } });
    }

    void notePointer(PointerEvent& event) { note(event, u"%1, %2"_s.arg(event.stagePosition.x()).arg(event.stagePosition.y())); }

    void noteKey(KeyEvent& event) { note(event, QKeySequence(event.key).toString()); }

    void note(const Event& event, const QString& detail)
    {
        // The section after the last "::" drops the namespaces from the class name. All three
        // values go into a single arg call, so a percent sign in the detail is not taken for a
        // place marker.
        _entries.append(u"%1  %2  %3"_s.arg(event.type(), event.target()->className().section(u"::"_s, -1), detail));
        // One entry is added for each call, so removing one is enough to stay within _lines.
        if (_entries.size() > _lines)
            _entries.removeFirst();
        _text->setText(_entries.join(u'\n'));
    }

    int _lines;
    QStringList _entries;
    TextField* _text = addChild(label({}, 13));
};

// A text field with its name in front of it, and a frame that shows who has the keyboard.
class NamedField : public Sprite {
public:
    // Public, so that the form can go on configuring the field. It starts as a plain pointer,
    // which the constructor hands to a Ref through adopt when it adds the field as a child.
    TextField* const field = new TextField;

    NamedField(const QString& name, const QString& prompt, double height = 34) : _height(height)
    {
        addChild(label(name, 14))->move(-TextField::margin, 6);
        addChild(Ref<TextField>::adopt(field));
        field->setDefaultFormat(field->defaultFormat().with({ .family = u"Roberto_Regular"_s, .size = 15, .color = colors::ink }));
        field->setEditable(true);
        field->setTakesTab(true);
        field->setPrompt(prompt, 0xa9adad);
        // The frame starts at 100 and is 348 wide; the field keeps 6 units from it on each side,
        // and likewise above and below. Both change together with drawFrame.
        field->setWidth(336);
        field->setHeight(height - 12);
        field->move(106, 6);
        field->addEventListener(FocusEvent::In, { this, [this](Event&) { drawFrame(colors::orange); } });
        field->addEventListener(FocusEvent::Out, { this, [this](Event&) { drawFrame(colors::line); } });
        drawFrame(colors::line);
    }

private:
    void drawFrame(quint32 color)
    {
        graphics().clear();
        graphics().setLine({ .width = 1, .paint = SolidPaint { color }, .pixelSnapping = true });
        graphics().drawRoundRect(100, 0, 348, _height, 4);
    }

    double _height;
};

} // namespace

void fillInputPage(Stage& stage)
{
    Sheet* sheet = Sheet::open(stage, u"Input"_s);
    constexpr double formHeight = 300;
    constexpr double playHeight = 244;

    Sprite* form = sheet->addCard(u"Text fields: the tab key goes from one to the next"_s, 2, formHeight);
    double y = 0;
    // Stacks the fields: y is captured by reference and moves on by the height and a gap of 10, so
    // the order of the calls is the order on the card.
    const auto addField = [&](const QString& name, const QString& prompt, double height = 34) {
        NamedField* named = form->addChild(make<NamedField>(name, prompt, height));
        named->setY(y);
        y += height + 10;
        return named->field;
    };
    addField(u"Name"_s, u"As it is on the bill"_s);
    addField(u"Password"_s, u"At least eight characters"_s)->setPassword(true);
    TextField* pin = addField(u"Digits"_s, u"Four at most"_s);
    pin->setAllowedCharacters(u"0-9"_s);
    pin->setMaxLength(4);
    // The caret turns the list round: the blank and the comma after it are refused.
    addField(u"No blanks"_s, u"Everything but blanks and commas"_s)->setAllowedCharacters(u"^ ,"_s);
    // The notes take what is left of the card. Four fields of 34 with their gaps make y = 176, so
    // the height is 300 - 176 = 124.
    TextField* notes = addField(u"Notes"_s, u"As many lines as you like"_s, formHeight - y);
    notes->setMultiline(true);
    notes->setWraps(true);

    sheet->addCard(u"What happens"_s, 2, formHeight)->addChild(make<Journal>(18));

    Sprite* buttons = sheet->addCard(u"Buttons"_s, 1, playHeight);
    buttons->addChild(make<Counter>(u"Click"_s, PointerEvent::Click))->setY(14);
    buttons->addChild(make<Counter>(u"Double click"_s, PointerEvent::DoubleClick))->setY(98);
    buttons->addChild(make<Counter>(u"Release outside"_s, PointerEvent::UpOutside))->setY(182);

    sheet->addCard(u"Drag the disc"_s, 2, playHeight)->addChild(make<DragField>(448, playHeight));
    sheet->addCard(u"Turn the wheel over the tank"_s, 1, playHeight)->addChild(make<Tank>(200, playHeight));
}

} // namespace rillex::gallery
