/*
 * Fetches one icon by path, colours it and fits it into the view. update() drops what is pending,
 * then takes exported artwork if a subclass has some, or else loads a file; both ways meet in
 * show(), which colours the artwork and hands it to render(). _iconPath and _iconColor are read on
 * that way, so they must be set before update() runs.
 */
#include "presentation/elements/icons/icon_view.h"

#include "charts/model/icon_library.h"
#include "charts/model/xml_loader.h"
#include "fxg/artwork.h"
#include "fxg/elements/containers.h"
#include "fxg/fxg_renderer.h"
#include "runtime/asset/resource_set.h"
#include "runtime/event/data_event.h"
#include "runtime/time/tween.h"

namespace rillex::presentation {

static constexpr double reportMilliseconds = 500;
static constexpr double fadeSeconds = 1;

QString iconBasePath()
{
    return resourceRoot();
}

IconView::IconView() : CustomSprite(custom::Input::On, custom::Input::On), _contents(addChild(make<Sprite>())) {}

QString IconView::pathOf(const Xml& node) const
{
    const QString name = node.attribute(u"path"_s);
    return name.isEmpty() ? QString() : u"/icons/fxg/%1.xml"_s.arg(name);
}

void IconView::setData(const Xml& node)
{
    _iconColor = colorOfSurroundings();
    _data = node;
    updateDisplay(pathOf(node));
}

void IconView::changeIcon(const QString& name)
{
    updateDisplay(u"/%1.xml"_s.arg(name));
}

void IconView::updateDisplay(const QString& path)
{
    // The new path is stored before the comparison. The same path again fetches nothing, but an
    // empty one still runs update(), which clears the icon and reports.
    if (std::exchange(_iconPath, path) != path || path.isEmpty())
        update();
    resize();
}

void IconView::updateDisplaySimply(const Xml& artwork, const QString& path)
{
    _iconPath = path;
    stopFetching();
    if (_contents)
        render(artwork, {});
}

QString IconView::iconName() const
{
    // From "/icons/fxg/Drop.xml" the first section() leaves "Drop.xml" and the second "Drop".
    return _iconPath.section(u'/', -1).section(u'.', 0, 0);
}

double IconView::numWidth() const
{
    return _contents ? _view.width() * _contents->scaleX() : 0;
}

double IconView::numHeight() const
{
    return _contents ? _view.height() * _contents->scaleY() : 0;
}

void IconView::update()
{
    stopFetching();
    if (!_contents)
        return;
    if (_iconPath.isEmpty())
        return show({});
    if (const Xml exported = exportedArtwork(_iconPath))
        return show(exported);
    const auto loader = make<charts::XMLLoader>();
    // Kept before loading starts, so that stopFetching() can reach the loader.
    _pending = loader;
    loader->rootPath = iconBasePath();
    loader->addEventListener(charts::XMLLoader::XML_LOAD_COMPLETE, { this, &IconView::loaded });
    loader->loadAsset(loader->rootPath + _iconPath);
}

void IconView::stopFetching()
{
    // Without this a late answer for the former icon would be drawn over the new one.
    if (_pending)
        std::exchange(_pending, nullptr)->removeEventListenersOf(this);
    _completion.stop();
    _view = {};
    if (_contents)
        _contents->removeChildren();
}

void IconView::loaded(DataEvent& event)
{
    show(event.data.toXml());
}

void IconView::show(const Xml& artwork)
{
    if (!artwork)
        return completeIn(0);
    charts::IconLibrary::instance().storeIconXML(_iconPath, artwork);
    const Xml own = charts::IconLibrary::instance().getIcon(_iconPath);
    fxg::recolor(own, _iconColor);
    render(own, { this, [this](Event&) { completeIn(reportMilliseconds); } });
}

void IconView::render(const Xml& artwork, const EventListener& drawn)
{
    const auto renderer = make<fxg::FXGRenderer>();
    _pending = renderer;
    const auto measure = [this, renderer = renderer.get()] {
        _view = renderer->graphic() ? fxg::viewOf(*renderer->graphic()) : QRectF();
        resize();
    };
    renderer->addEventListener(fxg::FXGRenderer::EVENT_DRAW_COMPLETE, { this, [measure, drawn](Event& event) {
                                                                           measure(); // artwork that declares no size has one now
                                                                           drawn(event);
                                                                       } });
    renderer->renderElement(artwork, _contents);
    // Artwork with a declared size is fitted now, without waiting for the renderer to report.
    measure();
}

void IconView::completeIn(double milliseconds)
{
    _completion.start(milliseconds, { this, [this] { dispatch(Event::Complete, Bubbles::Yes, Cancelable::Yes); } });
}

void IconView::resize()
{
    graphics().redraw([this](Graphics& g) {
        g.beginFill(0xffffff, 0);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
    if (!isValidSize() || _view.isEmpty())
        return;
    // The scale must be set before the move, since numWidth() and numHeight() read it. Artwork of
    // 50 by 100 in a view of 200 by 100 gets min(4, 1) = 1 and moves to x = 75, less the offset at
    // which its own view begins.
    const double scale = std::min(unscaledWidth / _view.width(), unscaledHeight / _view.height());
    _contents->setScale(scale);
    _contents->move(
        roundHalfUp((unscaledWidth - numWidth()) / 2) - _view.x() * scale, roundHalfUp((unscaledHeight - numHeight()) / 2) - _view.y() * scale);
}

void IconView::playAnimation(bool)
{
    // The fade starts from the present alpha, so a view that is already opaque shows no change.
    tween(this, fadeSeconds, { { u"alpha"_s, 1 } }, { .ease = ease::named(u"Cubic.easeOut"_s) });
}

void IconView::removeAllItems()
{
    // This also empties _view, so a later resize() returns before it uses _contents.
    stopFetching();
    _contents = nullptr;
    CustomSprite::removeAllItems();
}

} // namespace rillex::presentation
