/*
 * Builds display objects by name from an XML index. The constructor registers the fonts and keeps
 * the other entries; pictures, drawings and clip definitions are made when first needed and then
 * cached, so that instances share them. Reading a clip reads the clips inside it by recursion,
 * with limits on depth and size, and leaves in its layers small functions that build their content
 * later. loadLibrary() opens a folder or an archive, and the artwork functions search a list of
 * libraries that the whole program shares.
 */
#include "runtime/asset/artwork_library.h"

#include "runtime/asset/asset_loader.h"
#include "runtime/asset/icon_font.h"
#include "runtime/asset/svg.h"
#include "runtime/display/shape.h"
#include "runtime/display/text_field.h"
#include "runtime/object/log.h"
#include "runtime/paint/path_data.h"
#include "runtime/text/fonts.h"

#include <QResource>

namespace rillex {

static constexpr double iconSize = 24;
static constexpr int deepestClip = 32;
static constexpr int mostObjects = 20'000; // in one instance of a clip

static const IconFont& iconFont()
{
    static const IconFont font = [] {
        // The array copies nothing, so the bytes must outlive it. They belong to the resource
        // system and not to this local object.
        const QResource file(u":/artwork/icons.svg"_s);
        return IconFont(QByteArray::fromRawData(reinterpret_cast<const char*>(file.data()), file.size()));
    }();
    return font;
}

ArtworkLibrary::ArtworkLibrary(const AssetSource& source, const QString& name) : _source(source), _name(name)
{
    const auto index = source(u"library.xml"_s);
    if (!index)
        throw Error(u"An artwork library has no library.xml"_s);
    for (const Xml& entry : parseXml(*index).elements()) {
        if (entry.localName() == u"font"_s)
            addFont(entry);
        else
            _entries.insert(entry.attribute(u"name"_s), entry);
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

bool ArtworkLibrary::hasFont(const QString& name, const QString& face) const
{
    return _faces.contains({ name, face });
}

Ref<DisplayObject> ArtworkLibrary::create(const QString& name) const
{
    const Xml entry = _entries.value(name);
    if (!entry)
        return {};
    if (entry.localName() != u"clip"_s)
        return createSymbol(entry);
    return createClip(name);
}

Ref<Clip> ArtworkLibrary::createClip(const QString& name) const
{
    const auto definition = clip(name);
    return definition ? make<Clip>(definition) : Ref<Clip>();
}

// --- Fonts

void ArtworkLibrary::addFont(const Xml& font)
{
    const QString name = font.attribute(u"name"_s);
    if (font.hasAttribute(u"family"_s))
        fonts::alias(name, { font.attribute(u"family"_s), font.integer(u"weight"_s, 400), font.flag(u"italic"_s) });
    else if (const auto file = _source(font.attribute(u"file"_s)); !file || !fonts::add(name, *file))
        return log(u"The font %1 can't be read from %2"_s.arg(name, font.attribute(u"file"_s)));
    // Reached only when the alias or the file was taken. A font Heading with the face Bold is
    // entered twice, so that hasFont() finds it by name alone and by name with face.
    _faces.insert({ name, {} });
    _faces.insert({ name, font.attribute(u"face"_s) });
}

// --- Symbols

const SvgPicture& ArtworkLibrary::picture(const Xml& symbol) const
{
    const QString name = symbol.attribute(u"name"_s);
    // A file that can't be read is cached as well, as a picture of an empty node, so it is logged
    // once and not tried again. The reference points into the hash: nothing else may be inserted
    // there before it is filled.
    auto& known = _pictures[name];
    if (!known) {
        const auto bytes = _source(symbol.attribute(u"file"_s));
        const Xml svg = bytes ? tryParseXml(QString::fromUtf8(*bytes)) : Xml();
        if (!svg)
            log(u"The picture %1 can't be read from %2"_s.arg(name, symbol.attribute(u"file"_s)));
        known = std::make_shared<const SvgPicture>(svg, name);
    }
    return *known;
}

Ref<DisplayObject> ArtworkLibrary::createSymbol(const Xml& symbol) const
{
    const QString name = symbol.attribute(u"name"_s);
    if (symbol.hasAttribute(u"file"_s)) {
        const auto instance = picture(symbol).instance();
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
        // Scales about the middle of the box: with a width of 24 and a scale of 0.5 the shift is
        // 6, so 0 to 24 becomes 6 to 18 and 12 stays at 12.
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
    // A clip that is still being read answers null here, so a layer that shows its own clip,
    // directly or through others, stays without one and the recursion ends.
    if (!entry || entry.localName() != u"clip"_s || _clipsUnderWay.contains(name))
        return nullptr;
    // With 33 clips under way the next is refused. That null is not cached, so the same clip can
    // still be read later when it is asked for by itself.
    if (_clipsUnderWay.size() > deepestClip) {
        log(u"The clip %1 lies too deep inside others"_s.arg(name));
        return nullptr;
    }
    _clipsUnderWay.insert(name);
    auto definition = std::make_shared<ClipDefinition>();
    definition->name = name;
    definition->frames = std::max(1, entry.integer(u"frames"_s, 1));
    definition->box = { entry.number(u"left"_s), entry.number(u"top"_s), entry.number(u"width"_s), entry.number(u"height"_s) };
    for (const Xml& layer : entry.elements(u"layer"_s))
        readLayer(layer, *definition);
    // Checked once the layers have added up their counts. A clip that is too large is replaced by
    // an empty one, which is cached, so this is logged once.
    if (definition->objects > mostObjects || definition->depth > deepestClip) {
        log(u"The clip %1 holds too much"_s.arg(name));
        *definition = { .name = name };
    }
    _clipsUnderWay.remove(name);
    _clips.insert(name, definition);
    return definition;
}

static ClipKey readKey(const Xml& element, ClipKey key)
{
    key.frame = element.integer(u"frame"_s, key.frame);
    key.x = element.number(u"x"_s, key.x);
    key.y = element.number(u"y"_s, key.y);
    // The plain scale serves both axes, and an axis of its own goes before it: scale 2 with scaleX
    // 3 gives 3 across and 2 down. Not-a-number stands for no scale, as 0 would be a real one.
    const double scale = element.number(u"scale"_s, notANumber);
    key.scaleX = element.number(u"scaleX"_s, std::isnan(scale) ? key.scaleX : scale);
    key.scaleY = element.number(u"scaleY"_s, std::isnan(scale) ? key.scaleY : scale);
    key.rotation = element.number(u"rotation"_s, key.rotation);
    key.alpha = element.number(u"alpha"_s, key.alpha);
    if (element.hasAttribute(u"visible"_s))
        key.visible = element.flag(u"visible"_s);
    // Unlike the values above, these two are not taken over from the key before: a key has to name
    // them itself.
    key.holds = element.flag(u"hold"_s);
    key.ease = element.hasAttribute(u"ease"_s) ? ease::named(element.attribute(u"ease"_s)) : Ease();
    return key;
}

static Ref<DisplayObject> createText(const Xml& layer)
{
    const auto field = make<TextField>();
    TextFormat format { .size = layer.number(u"size"_s, 12),
        .color = toColor(layer.attribute(u"color"_s)),
        .bold = layer.flag(u"bold"_s),
        .italic = layer.flag(u"italic"_s),
        .align = textAlign(layer.attribute(u"align"_s)) };
    if (layer.hasAttribute(u"font"_s))
        format.family = layer.attribute(u"font"_s);
    field->setDefaultFormat(format);
    field->setSelectable(false);
    field->setWidth(layer.number(u"width"_s, field->width()));
    field->setHeight(layer.number(u"height"_s, field->height()));
    field->setWraps(layer.flag(u"wraps"_s));
    field->setText(layer.attribute(u"text"_s));
    return field;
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
    if (layer.clip)
        definition.depth = std::max(definition.depth, layer.clip->depth + 1);
    // A clip inside counts with all that it holds: 200 layers that show a clip of 101 objects add
    // 20,200, which is over the limit.
    definition.objects += layer.clip ? layer.clip->objects : 1;
    if (const Xml symbol = _entries.value(element.attribute(u"symbol"_s))) {
        definition.objects += symbol.hasAttribute(u"file"_s) ? picture(symbol).objectCount() : 0;
        // This function ends up in _clips, which the library owns, so a strong reference would
        // make the library hold itself. With the weak one, a layer built after the library's end
        // gets an empty sprite.
        layer.picture
            = [self = Weak<const ArtworkLibrary>(this), symbol] { return self ? self->createSymbol(symbol) : Ref<DisplayObject>(make<Sprite>()); };
    } else if (element.hasAttribute(u"text"_s)) {
        layer.picture = [element] { return createText(element); };
    }
    layer.keys.append(readKey(element, {}));
    // A key takes over from the one written before it, not from the one before it in time: after x
    // 10 at frame 20, a key at frame 10 without x also gets 10. So the sort has to come last, and
    // it is stable to keep keys of one frame as written.
    for (const Xml& key : element.elements(u"key"_s))
        layer.keys.append(readKey(key, layer.keys.last()));
    std::stable_sort(layer.keys.begin(), layer.keys.end(), [](const ClipKey& one, const ClipKey& other) { return one.frame < other.frame; });
    definition.layers.append(layer);
}

// --- Loading

static LoadedLibrary libraryIn(const AssetSource& source, const QString& path)
{
    // The constructor throws where the index is absent or can't be used; callers of loadLibrary()
    // get that as a fault instead.
    try {
        return { .library = make<ArtworkLibrary>(source, path.section(u'/', -1)) };
    } catch (const Error& error) {
        return { .fault = error.message() };
    }
}

void loadLibrary(const QString& root, const QString& path, const Callback<const LoadedLibrary&>& loaded)
{
    const qsizetype point = path.lastIndexOf(u'.');
    // A point counts only after the last slash: art/login.swf becomes art/login, while v1.2/login
    // stays whole.
    const QString plain = point > path.lastIndexOf(u'/') ? path.left(point) : path;
    // The index is read here to see whether the folder is there. loadAsset() is still called, its
    // asset unused, so that the answer comes after this function has returned.
    if (const AssetSource folder = folderSource(root, plain); folder(u"library.xml"_s))
        return loadAsset(root, plain + u"/library.xml"_s, [=](const Asset&) { loaded(libraryIn(folder, plain)); });
    loadAsset(root, plain + u".zip"_s, [=](const Asset& archive) {
        loaded(archive.isFault() ? LoadedLibrary { .fault = archive.fault } : libraryIn(zipSource(archive.bytes), plain));
    });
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
    // The first library that has the name wins, so one added later can't replace the built-in
    // artwork.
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
    // The names come from hashes, which have no order. One that two libraries share appears twice.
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
    // The temporary Ref keeps the object until the returned one holds it. A symbol is built too,
    // then dropped, and gives null.
    return as<Clip>(create(name).get());
}

} // namespace artwork

} // namespace rillex
