/*
 * Times fitting 500 labels into a box, with the typefaces forgotten before each pass or with what
 * earlier passes have left.
 */
#include "benchmark.h"
#include "runtime/text/text_layout.h"
#include "runtime/text/typeface.h"

using namespace rillex;

static QStringList labels()
{
    // The household's number makes every text different, even where the litres repeat.
    QStringList texts;
    for (int i = 0; i < 500; ++i)
        texts.append(u"Tank level of household %1 is %2 litres"_s.arg(i).arg(37 * i % 1000));
    return texts;
}

static void fit(const QStringList& texts)
{
    for (const QString& text : texts)
        fitFontSize(text, TextFormat::standard(), 200, 60, 8);
}

double fitFirst()
{
    const QStringList texts = labels();
    return duration([&] {
        Typeface::forgetAll(); // and with it all that was shaped
        fit(texts);
    });
}

double fitAgain()
{
    const QStringList texts = labels();
    return duration([&] { fit(texts); });
}
