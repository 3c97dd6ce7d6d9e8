#include "runtime/asset/artwork_library.h"

#include "runtime/asset/asset_loader.h"
#include "runtime/asset/icon_font.h"
#include "runtime/asset/svg.h"
#include "runtime/display/shape.h"
#include "runtime/object/log.h"
#include "runtime/paint/path_data.h"
#include "runtime/text/fonts.h"

#include <QFile>

namespace rillex {

static constexpr double iconSize = 24;

static const IconFont& iconFont()
{
    static const IconFont font = [] {
        QFile file(u":/artwork/icons.svg"_s);
        return IconFont(file.open(QFile::ReadOnly) ? file.readAll() : QByteArray());
    }();
    return font;
}

ArtworkLibrary::ArtworkLibrary(const AssetSource& source) : _source(source)
{
    const auto index = source(u"library.xml"_s);
    if (!index)
        throw Error(u"An artwork library has no library.xml"_s);
    for (const Xml& entry : parseXml(*index).elements()) {
        const QString name = entry.attribute(u"name"_s);
        if (entry.localName() != u"font"_s) {
            _entries.insert(name, entry);
            continue;
        }
        const auto file = source(entry.attribute(u"file"_s));
        if (!file || !fonts::add(name, *file))
            log(u"The font %1 can't be read"_s.arg(name));
    }
}

ArtworkLibrary::~ArtworkLibrary() = default;

bool ArtworkLibrary::has(const QString& name) const
{
    return _entries.contains(name);
}

QStringList ArtworkLibrary::names() const
{
    return _entries.keys();
}

Ref<DisplayObject> ArtworkLibrary::create(const QString& name) const
{
    const Xml entry = _entries.value(name);
    if (!entry)
        return {};
    if (entry.localName() != u"clip"_s)
        return createSymbol(entry);
    const auto definition = clip(name);
    return definition ? Ref<DisplayObject>(make<Clip>(definition)) : Ref<DisplayObject>();
}

// --- Symbols

Ref<DisplayObject> ArtworkLibrary::createSymbol(const Xml& symbol) const
{
    const QString name = symbol.attribute(u"name"_s);
    if (const QString file = symbol.attribute(u"file"_s); !file.isEmpty()) {
        auto& picture = _pictures[name];
        if (!picture) {
            const auto bytes = _source(file);
            const Xml svg = bytes ? tryParseXml(QString::fromUtf8(*bytes)) : Xml();
            if (!svg)
                log(u"The picture %1 can't be read"_s.arg(name));
            picture = std::make_shared<const SvgPicture>(svg);
        }
        const auto instance = picture->instance();
        instance->setName(name);
        instance->setAlpha(symbol.number(u"alpha"_s, 1));
        return instance;
    }

    const double width = symbol.number(u"width"_s, iconSize);
    const double height = symbol.number(u"height"_s, width);
    auto& drawing = _drawings[name];
    if (!drawing) {
        const QString glyph = symbol.attribute(u"glyph"_s);
        const double scale = symbol.number(u"scale"_s, 1);
        const QPainterPath outline = glyph.isEmpty() ? parsePathData(symbol.attribute(u"path"_s)) : iconFont().outline(glyph, width);
        const QPainterPath path = QTransform(scale, 0, 0, scale, width * (1 - scale) / 2, height * (1 - scale) / 2).map(outline);
        if (path.isEmpty())
            log(u"The symbol %1 has no outline"_s.arg(name));
        const SolidPaint paint { toColor(symbol.attribute(u"color"_s, u"#252626"_s)), symbol.number(u"alpha"_s, 1) };
        drawing = std::make_shared<const Drawing>(Drawing::of({ Figure::fill(path, paint) }));
    }
    const auto instance = make<Shape>();
    instance->setName(name);
    instance->graphics().setDrawing(drawing);
    instance->setClipRect(QRectF(0, 0, width, height)); // as large as the others, whatever its shape
    return instance;
}

// --- Clips

std::shared_ptr<const ClipDefinition> ArtworkLibrary::clip(const QString& name) const
{
    if (const auto known = _clips.value(name))
        return known;
    const Xml entry = _entries.value(name);
    if (!entry || entry.localName() != u"clip"_s || _clipsUnderWay.contains(name))
        return nullptr;
    _clipsUnderWay.insert(name);
    auto definition = std::make_shared<ClipDefinition>();
    definition->name = name;
    definition->frames = std::max(1, entry.integer(u"frames"_s, 1));
    definition->size = { entry.number(u"width"_s), entry.number(u"height"_s) };
    for (const Xml& layer : entry.elements(u"layer"_s))
        readLayer(layer, *definition);
    _clipsUnderWay.remove(name);
    _clips.insert(name, definition);
    return definition;
}

static ClipKey readKey(const Xml& element, ClipKey key)
{
    key.frame = element.integer(u"frame"_s, key.frame);
    key.x = element.number(u"x"_s, key.x);
    key.y = element.number(u"y"_s, key.y);
    const double scale = element.number(u"scale"_s, notANumber);
    key.scaleX = element.number(u"scaleX"_s, std::isnan(scale) ? key.scaleX : scale);
    key.scaleY = element.number(u"scaleY"_s, std::isnan(scale) ? key.scaleY : scale);
    key.rotation = element.number(u"rotation"_s, key.rotation);
    key.alpha = element.number(u"alpha"_s, key.alpha);
    if (element.hasAttribute(u"visible"_s))
        key.visible = element.flag(u"visible"_s);
    key.holds = element.flag(u"hold"_s);
    key.ease = element.hasAttribute(u"ease"_s) ? ease::named(element.attribute(u"ease"_s)) : Ease();
    return key;
}

void ArtworkLibrary::readLayer(const Xml& element, ClipDefinition& definition) const
{
    ClipLayer layer;
    layer.name = element.attribute(u"name"_s);
    layer.mask = element.attribute(u"mask"_s);
    for (const QString& kind : { u"clip"_s, u"symbol"_s }) {
        if (const QString name = element.attribute(kind); !name.isEmpty() && _entries.value(name).localName() != kind)
            log(u"The clip %1 shows a %2 that is not there: %3"_s.arg(definition.name, kind, name));
    }
    if (const QString inner = element.attribute(u"clip"_s); !inner.isEmpty())
        layer.clip = clip(inner);
    if (const Xml symbol = _entries.value(element.attribute(u"symbol"_s)))
        layer.picture = [self = Weak<const ArtworkLibrary>(this), symbol] { return self ? self->createSymbol(symbol) : Ref<DisplayObject>(make<Sprite>()); };
    layer.keys.append(readKey(element, {}));
    for (const Xml& key : element.elements(u"key"_s))
        layer.keys.append(readKey(key, layer.keys.last()));
    std::stable_sort(layer.keys.begin(), layer.keys.end(), [](const ClipKey& one, const ClipKey& other) { return one.frame < other.frame; });
    definition.layers.append(layer);
}

// --- Loading

static LoadedLibrary libraryIn(const Asset& archive)
{
    if (archive.isFault())
        return { .fault = archive.fault };
    try {
        return { .library = make<ArtworkLibrary>(zipSource(archive.bytes)) };
    } catch (const Error& error) {
        return { .fault = error.message() };
    }
}

void loadLibrary(const QString& root, const QString& path, const Callback<const LoadedLibrary&>& loaded)
{
    loadAsset(root, path, [loaded](const Asset& archive) { loaded(libraryIn(archive)); });
}

// --- For everybody

namespace artwork {

static QList<Ref<ArtworkLibrary>>& libraries()
{
    static QList<Ref<ArtworkLibrary>> all { make<ArtworkLibrary>(folderSource(u":/artwork"_s)) };
    return all;
}

static const ArtworkLibrary* libraryWith(const QString& name)
{
    for (const Ref<ArtworkLibrary>& library : std::as_const(libraries())) {
        if (library->has(name))
            return library;
    }
    return nullptr;
}

void addLibrary(const Ref<ArtworkLibrary>& library)
{
    libraries().append(library);
}

bool has(const QString& name)
{
    return libraryWith(name) != nullptr;
}

QStringList names()
{
    QStringList all;
    for (const Ref<ArtworkLibrary>& library : std::as_const(libraries()))
        all += library->names();
    all.sort();
    return all;
}

Ref<DisplayObject> create(const QString& name)
{
    if (const ArtworkLibrary* library = libraryWith(name))
        return library->create(name);
    static QSet<QString> reported;
    if (!reported.contains(name)) {
        reported.insert(name);
        log(u"There is no artwork named %1"_s.arg(name));
    }
    return {};
}

Ref<Clip> createClip(const QString& name)
{
    return as<Clip>(create(name).get());
}

} // namespace artwork

} // namespace rillex
