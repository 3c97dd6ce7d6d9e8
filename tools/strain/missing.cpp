// A case is SAMPLE:SLIDES:DAMAGE:FILE. The slides, with commas between them, are played while the file is absent, empty or cut in
// half. A case of just SAMPLE:SLIDE plays it unharmed, and tells which files it has loaded.
#include "excerpt.h"
#include "performance.h"
#include "runner.h"
#include "runtime/asset/resource_detour.h"
#include "runtime/asset/resource_set.h"
#include "trials.h"

#include <QRandomGenerator>
#include <QScopeGuard>
#include <QTemporaryDir>

namespace rillex::strain {

namespace {

const QStringList damages { u"absent"_s, u"empty"_s, u"half"_s };
constexpr double coarseFrame = 250;
constexpr double longestFilm = 20000;

QStringList someOf(QStringList all, int count, QRandomGenerator& random)
{
    QStringList some;
    while (some.size() < count && !all.isEmpty())
        some.append(all.takeAt(random.bounded(int(all.size()))));
    return count > 0 ? some : all;
}

void conduct(const Options& options, Runner& runner)
{
    QRandomGenerator random(quint32(options.seed));
    QStringList slides;
    for (const QString& sample : options.samples) {
        for (int slide = 1, count = Excerpt::slideCount(sample); slide <= count; ++slide)
            slides.append(u"%1:%2"_s.arg(sample).arg(slide));
    }
    QStringList loads = runner.run(someOf(slides, (options.rounds + 3) / 4, random));
    loads.sort();

    QMap<std::pair<QString, QString>, QStringList> loaders; // by sample and file
    for (const QString& load : std::as_const(loads))
        loaders[{ load.section(u':', 0, 0), load.section(u':', 2) }].append(load.section(u':', 1, 1));
    QStringList cases;
    QSet<QString> faces;
    for (const auto& [key, numbers] : loaders.asKeyValueRange()) {
        if (key.second.endsWith(u".ttf") || key.second.endsWith(u".otf")) { // nearly every slide loads them: one sample stands for all
            if (faces.contains(key.second))
                continue;
            faces.insert(key.second);
        }
        for (const QString& damage : damages)
            cases.append(QStringList { key.first, numbers.join(u','), damage, key.second }.join(u':'));
    }
    runner.run(someOf(cases, options.rounds, random));
}

// A film shows only at its end that it has none.
QStringList playAll(const Ref<Excerpt>& excerpt, double rest = 0)
{
    Performance performance(excerpt, { .frame = coarseFrame });
    for (int position = 0; position < performance.rehearsal().slideCount(); ++position) {
        performance.rehearsal().playSlide(position);
        performance.rehearsal().runFor(rest);
    }
    return performance.logged();
}

void survey(const QString& name, const Ref<Excerpt>& excerpt)
{
    QSet<QString> sought;
    setResourceDetour([&](const QString& file) {
        sought.insert(file);
        return std::nullopt;
    });
    const auto takeBack = qScopeGuard([] { setResourceDetour({}); });
    playAll(excerpt);
    for (const QString& file : excerpt->files.keys())
        tell(name + u':' + file);
    for (const QString& file : sought.values()) {
        if (resourceFolderWith(file).read(file))
            tell(name + u':' + file);
    }
}

// A library is known by the name of its folder, a font's with blanks in it; a theme, a design or an icon by its bare name.
bool isNamedIn(const QStringList& lines, const QString& file)
{
    const QString name = file.section(u'/', -1);
    const QString known = name == u"library.xml" ? file.section(u'/', -2, -2) : name.endsWith(u".xml") ? name.section(u'.', 0, -2) : name;
    return lines.join(u'\n').remove(u' ').contains(QString(known).remove(u' '));
}

void play(const QString& name)
{
    QList<int> positions;
    for (const QString& number : name.section(u':', 1, 1).split(u','))
        positions.append(number.toInt() - 1);
    const auto excerpt = make<Excerpt>(name.section(u':', 0, 0), positions);
    const QString damage = name.section(u':', 2, 2);
    const QString file = name.section(u':', 3);
    if (damage.isEmpty())
        return survey(name, excerpt);

    const QTemporaryDir scratch;
    const Folder standIn(scratch.path());
    const bool isOwn = excerpt->files.contains(file);
    const QByteArray whole = isOwn ? excerpt->files.take(file) : resourceFolderWith(file).read(file).value_or(QByteArray());
    const QByteArray rest = whole.left(damage == u"half" ? whole.size() / 2 : 0);
    if (damage != u"absent" && isOwn)
        excerpt->files.insert(file, rest);
    else if (damage != u"absent")
        standIn.writeScratch(file, rest);
    setResourceDetour([=](const QString& sought) { return sought == file ? std::optional(standIn) : std::nullopt; });

    const QStringList logged = playAll(excerpt, file.startsWith(u"videos/") ? longestFilm : 0);
    if (!isNamedIn(logged, file))
        throw Error(u"the log does not name the file: "_s + logged.join(u" / ").left(200));
}

} // namespace

const Trial missingTrial { "missing", "each file that the samples load is absent, empty and cut in half; with rounds, only so many of these", conduct,
    play, 1, 120 };

} // namespace rillex::strain
