/*
 * Carries out actions written as text on a headless stage, and makes up such actions from a seeded
 * generator. Fidget only looks at the performance and returns texts; its caller has to perform
 * each gesture with act() before asking for the next, because editor, focus and targets are looked
 * up anew every time. The last aim outlives a gesture, so that a later one can return to the same
 * place.
 */
#include "antics.h"

#include "runtime/display/pointer_input.h"
#include "runtime/display/text_field.h"

#include <QUrl>

namespace rillex::strain {

namespace {

QString at(const QString& verb, QPoint place)
{
    return u"%1,%2,%3"_s.arg(verb).arg(place.x()).arg(place.y());
}

struct Targets {
    QList<QRectF> texts;
    QList<QRectF> controls;
    QList<QRectF> figures;
};

// Hidden objects are skipped with all that is in them. A text field counts as a text even if it
// listens for the pointer, and only childless objects count as figures. A container without
// listeners adds no box of its own, but its children are still visited.
void collect(const DisplayObject& object, const DisplayObject* space, Targets& targets)
{
    if (!object.isVisible())
        return;
    const auto* parent = as<Sprite>(&object);
    if (as<TextField>(&object))
        targets.texts.append(object.boundsIn(space));
    else if (object.hasEventListener(PointerEvent::Down) || object.hasEventListener(PointerEvent::Click))
        targets.controls.append(object.boundsIn(space));
    else if (!parent || parent->childCount() == 0)
        targets.figures.append(object.boundsIn(space));
    for (const Ref<DisplayObject>& child : parent ? parent->children() : QList<Ref<DisplayObject>>())
        collect(*child, space, targets);
}

} // namespace

void act(Performance& performance, const QString& action)
{
    HeadlessStage& headless = performance.headless();
    const QStringList words = action.split(u',');
    const QString& verb = words.first();
    // "click,512,300" gives 512 for index 1 and 300 for index 2. A word that is missing or no
    // number gives 0, so verbs without a place get through here too.
    const auto number = [&words](int index) { return words.value(index).toInt(); };
    const QPointF place = performance.viewer().show().frame()->toStage(QPointF(number(1), number(2)));
    // Read before the pointer moves or presses, for "press" and "release" below to go by the state
    // they found.
    const bool isDown = headless->pointer().isButtonDown();

    if (verb == u"wait") {
        performance.rehearsal().runFor(number(1));
    } else if (verb == u"stall") { // the disk is slow: time passes, and no load ends
        headless.advance(number(1));
    } else if (verb == u"key") {
        if (!headless.key(words.value(1)))
            throw Error(u"there is no key "_s + words.value(1));
    } else if (verb == u"type") {
        headless.type(QUrl::fromPercentEncoding(words.value(1).toUtf8()));
    } else if (verb == u"resize") {
        headless->resize({ number(1), number(2) });
    } else if (verb == u"away") { // to another window, and back
        headless->deactivate();
        headless->activate();
    } else if (verb == u"wheel") {
        headless.wheel(place.x(), place.y(), number(3));
    } else if (verb == u"move") {
        headless.move(place.x(), place.y());
    } else if (verb == u"press" || verb == u"click" || verb == u"release") {
        headless.move(place.x(), place.y());
        // A shortened list may have lost one half of a drag. So a press while the button is down
        // only moves, a release while it is up does too, and a click while it is down just lets
        // go.
        if (verb != u"release" && !isDown)
            headless.press(place.x(), place.y());
        if (verb == u"click" || (verb == u"release" && isDown))
            headless.release(place.x(), place.y());
    } else {
        throw Error(u"there is no action "_s + action);
    }
}

QStringList Fidget::nextGesture()
{
    QStringList actions = _performance.viewer().editor() ? whileEditing() : whileWatching();
    // Three of four gestures end in a pause; the others run straight into the next one.
    if (chance(75))
        actions.append(pause());
    return actions;
}

QStringList Fidget::whileWatching()
{
    const int roll = _dice.bounded(100);
    // A name that stands twice in the list comes twice as often: Right has 2 chances in 7, PgUp
    // has 1.
    if (roll < 50)
        return { keyOf(u"Right Right Space PgDown Left Left PgUp"_s) };
    if (roll < 58)
        return { keyOf(u"A A A Home End Tab Return Escape Down Ctrl+Z"_s) };
    if (roll < 74)
        return clicks(25);
    if (roll < 82)
        return drag();
    if (roll < 90)
        return { disturbance() };
    return { u"wait,%1"_s.arg(_dice.bounded(1000, 4000)) };
}

QStringList Fidget::whileEditing()
{
    // Drawn before the focus is looked at. The number and order of draws are part of what a seed
    // means: one more draw here changes everything that follows it.
    const int roll = _dice.bounded(100);
    const auto* field = as<TextField>(_performance.headless()->focus());
    if (field && field->isEditable() && chance(50))
        return { typing() };
    if (roll < 42)
        return clicks(35);
    if (roll < 60)
        return drag();
    if (roll < 72)
        return { keyOf(u"Ctrl+Z Ctrl+Z Ctrl+Z Ctrl+Y Ctrl+Y Ctrl+C Ctrl+V Ctrl+V"_s) };
    if (roll < 76)
        return { keyOf(u"PgDown"_s), pause(), keyOf(u"PgUp"_s) };
    if (roll < 82)
        return { disturbance() };
    // Any focus will do here, editable or not. Without one, the keys below may bring it about.
    if (_performance.headless()->focus())
        return { typing() };
    return { keyOf(u"Tab Shift+Tab Return Escape Delete Down"_s) };
}

// In two steps: compilers evaluate the arguments of one call in either order, and a seed has to mean the same to all.
QStringList Fidget::clicks(int percentOfDoubles)
{
    const QString click = at(u"click"_s, aim());
    // A double click is the same text twice, so both clicks have one place.
    return QStringList(chance(percentOfDoubles) ? 2 : 1, click);
}

// Not even a drag is left in peace.
QStringList Fidget::drag()
{
    QPoint place = aim();
    QStringList actions { at(u"press"_s, place) };
    // The largest step in either direction: with 4 the pointer hardly leaves its place, with 700
    // it may well leave the slide. Nothing holds it back at the edge.
    const int reach = oneOf<int>({ 4, 40, 150, 150, 700 });
    for (int moves = _dice.bounded(1, 4); moves > 0; --moves) {
        place.rx() += _dice.bounded(-reach, reach);
        place.ry() += _dice.bounded(-reach, reach);
        actions.append(at(u"move"_s, place));
        if (chance(40))
            actions.append(pause());
        if (chance(15))
            actions.append(chance(50) ? disturbance() : keyOf(u"Ctrl+Z Ctrl+Y Ctrl+V Escape Delete PgDown PgUp"_s));
    }
    return actions << at(u"release"_s, place);
}

QString Fidget::keyOf(const QString& names)
{
    return u"key,"_s + oneOf(names.split(u' '));
}

QString Fidget::typing()
{
    static const QStringList texts { u"7"_s, u"0"_s, u"-42.5"_s, u"1200000"_s, u"x"_s, u"Tank, north"_s, u"=A1+B2"_s, u"3/14/2024"_s, u"<&\"ü>"_s,
        u" "_s, u"and a good many more words than there is room for in this place"_s };
    // Encoded, because commas part the words of an action and slashes part the actions of a case:
    // "3/14/2024" travels as "3%2F14%2F2024", and act() decodes it.
    if (chance(55))
        return u"type,"_s + QString::fromUtf8(QUrl::toPercentEncoding(oneOf(texts)));
    return keyOf(
        u"Return Return Return Tab Shift+Tab Escape Backspace Delete Left Right Up Down Shift+Left Shift+Down Home End Ctrl+A Ctrl+A Ctrl+X"_s);
}

QString Fidget::disturbance()
{
    const int roll = _dice.bounded(100);
    if (roll < 45) {
        const int width = _dice.bounded(1, _performance.viewer().editor() ? 600 : 240);
        return at(u"resize"_s, { width, _dice.bounded(1, 450) });
    }
    if (roll < 60)
        return u"away"_s;
    // The wheel text is made even when a move comes out, since it is aim() that sets the _aim
    // which the move then uses.
    const QString wheel = at(u"wheel"_s, aim());
    return roll < 85 ? wheel + u",%1"_s.arg(oneOf<int>({ -9, -3, -1, 1, 3 })) : at(u"move"_s, _aim);
}

QString Fidget::pause()
{
    // The bound is drawn first, which favours short pauses: a bound of 20 gives 1 to 19 ms.
    const int milliseconds = _dice.bounded(1, oneOf<int>({ 20, 100, 500, 1200 }));
    return (chance(15) ? u"stall,%1"_s : u"wait,%1"_s).arg(milliseconds);
}

QPoint Fidget::aim()
{
    if (chance(15))
        return _aim;
    const Sprite* space = _performance.viewer().show().frame();
    const QRectF slide(QPointF(), _performance.viewer().show().slideSize());
    Targets targets;
    collect(_performance.headless().stage(), space, targets);
    // Texts and controls have two chances in five each, figures have one.
    QList<QRectF> boxes = oneOf<QList<QRectF>>({ targets.texts, targets.texts, targets.controls, targets.controls, targets.figures });
    boxes.removeIf([&slide](const QRectF& box) { return !box.intersects(slide); });
    // Cut to the slide, so that a box reaching over its edge is hit on the part that can be seen.
    // The whole slide serves when the chosen kind has no boxes left.
    const QRectF box = boxes.isEmpty() || chance(8) ? slide : oneOf(boxes) & slide;
    // Keeps off the outer twentieth on each side: a box from 100 to 300 is hit between 110 and
    // 290.
    _aim.setX(qRound(box.left() + box.width() * (0.05 + _dice.bounded(0.9))));
    _aim.setY(qRound(box.top() + box.height() * (0.05 + _dice.bounded(0.9))));
    return _aim;
}

} // namespace rillex::strain
