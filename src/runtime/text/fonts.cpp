#include "runtime/text/fonts.h"

#include "runtime/text/font_tables.h"
#include "runtime/text/typeface.h"

#include <QFontDatabase>
#include <QResource>

namespace rillex {

namespace fonts {

static const QString builtInFamily = u"Roboto"_s;

static QHash<QString, Face>& registeredFaces()
{
    static QHash<QString, Face> faces;
    return faces;
}

// As the font file describes itself. Its family comes from the font database, which names it as it will find it.
static Face describe(const QString& family, const QByteArray& file)
{
    const QByteArray table = QRawFont(file, 16).fontTable("OS/2");
    const int weight = fontNumber<quint16>(table, 4);
    const bool italic = fontNumber<quint16>(table, 62) & 1;
    return { family, weight > 0 ? weight : 400, italic };
}

static bool isPlainer(const Face& face, const Face& other)
{
    const auto distance = [](const Face& f) { return std::abs(f.weight - 400) + (f.italic ? 1000 : 0); };
    return distance(face) < distance(other);
}

// A file that is cut short would be taken for a font, and show no letters.
static bool holdsAllTables(const QByteArray& file)
{
    constexpr int firstRecord = 12;
    constexpr int recordSize = 16;
    if (!file.startsWith(QByteArrayView("\0\1\0\0", 4)) && !file.startsWith("OTTO"))
        return true; // another format
    const auto longAt = [&](int place) { return qint64(fontNumber<quint16>(file, place)) << 16 | fontNumber<quint16>(file, place + 2); };
    for (int table = 0; table < fontNumber<quint16>(file, 4); ++table) {
        const int record = firstRecord + table * recordSize;
        if (longAt(record + 8) + longAt(record + 12) > file.size()) // its place and its length
            return false;
    }
    return true;
}

// The family that the file belongs to; empty when it is no font.
static QString load(const QByteArray& file)
{
    static QHash<QByteArray, QString> loaded; // the database would keep a copy for each name that a file goes by
    if (const auto known = loaded.constFind(file); known != loaded.cend())
        return *known;
    if (!holdsAllTables(file))
        return {};
    const QStringList families = QFontDatabase::applicationFontFamilies(QFontDatabase::addApplicationFontFromData(file));
    Typeface::forgetAll();
    return families.isEmpty() ? QString() : *loaded.insert(file, families.first());
}

static bool loadBuiltIn()
{
    for (const char* style : { "Light", "LightItalic", "Regular", "Italic", "Medium", "MediumItalic", "Bold", "BoldItalic" }) {
        const QResource file(u":/fonts/Roboto-"_s + QLatin1String(style) + u".ttf"_s);
        load(QByteArray::fromRawData(reinterpret_cast<const char*>(file.data()), file.size()));
    }
    const struct {
        QString name;
        int weight;
        bool italic;
    } names[] = {
        { u"Roberto_Regular"_s, 400, false },
        { u"Roberto_Medium"_s, 500, false },
        { u"Roberto_Bold"_s, 700, false },
        { u"Roberto_Italic"_s, 400, true },
        { u"Roberto_Light"_s, 300, false },
    };
    for (const auto& [name, weight, italic] : names) {
        const Face face { builtInFamily, weight, italic };
        registeredFaces().insert(name, face);
        registeredFaces().insert(name + u"CFF"_s, face);
    }
    return true;
}

void addBuiltIn()
{
    static const bool once = loadBuiltIn();
    Q_UNUSED(once);
}

bool add(const QString& name, const QByteArray& file)
{
    addBuiltIn();
    const QString family = load(file);
    if (family.isEmpty())
        return false;
    const Face face = describe(family, file);
    const Face known = registeredFaces().value(name);
    if (known.family != family || isPlainer(face, known))
        alias(name, face);
    return true;
}

void alias(const QString& name, const Face& face)
{
    addBuiltIn();
    registeredFaces().insert(name, face);
    Typeface::forgetAll();
}

bool isRegistered(const QString& name)
{
    addBuiltIn();
    return registeredFaces().contains(name);
}

Face find(const QString& name)
{
    addBuiltIn();
    if (const auto face = registeredFaces().constFind(name); face != registeredFaces().cend())
        return *face;
    return { QFontDatabase::hasFamily(name) ? name : builtInFamily };
}

} // namespace fonts

} // namespace rillex
