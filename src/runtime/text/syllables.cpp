#include "runtime/text/syllables.h"

#include <QRegularExpression>

namespace rillex {

// At least three letters with a vowel stay before it, and three behind. What is written with several letters but spoken as one sound
// stays together.
static QRegularExpression beginOfSyllable()
{
    const QString vowel = u"[aeiouyäöüåæøœàáâãèéêëìíîïòóôõùúûý]"_s;
    const QString address = uR"((?<!\S)\S*(?:@|//|_|\.\p{L})\S*)"_s;
    const QString before = uR"((?<=\p{L}\p{L}%1|\p{L}%1\p{L}|%1\p{L}{2}|%1\p{L}{3}|%1\p{L}{4}))"_s.arg(vowel);
    const QString behind = uR"((?=(?:sch|(?<!s)ch|ck|ph|th|sh|qu|(?<![cpst])h|(?<!c)k|[bcdfgjlmnpqrstvwxzßçñ])%1\p{L}))"_s.arg(vowel);
    return QRegularExpression(
        address + u"(*SKIP)(*FAIL)|"_s + before + behind, QRegularExpression::CaseInsensitiveOption | QRegularExpression::UseUnicodePropertiesOption);
}

QString withSoftHyphens(const QString& text)
{
    static const QRegularExpression syllable = beginOfSyllable();
    return QString(text).replace(syllable, QString(QChar::SoftHyphen));
}

} // namespace rillex
