/*
 * Cuts a date or its mask into tokens at spaces, commas, slashes and hyphens, which are dropped,
 * and also where digits meet other characters, so "14Mar2013" gives 14, Mar and 2013.
 */
#include "grid/format/date_scanner.h"

#include "grid/format/value_tests.h"

namespace rillex::grid {

static bool partsTokens(QChar c)
{
    return c == u' ' || c == u',' || c == u'/' || c == u'-';
}

QStringList getDateTokens(const QString& text)
{
    QStringList tokens;
    for (qsizetype start = 0; start < text.size();) {
        if (partsTokens(text.at(start))) {
            ++start;
            continue;
        }
        const bool isNumber = isDigit(text.at(start));
        qsizetype end = start + 1;
        // A token is either all digits or has none.
        while (end < text.size() && !partsTokens(text.at(end)) && isDigit(text.at(end)) == isNumber)
            ++end;
        tokens.append(text.mid(start, end - start));
        start = end;
    }
    return tokens;
}

} // namespace rillex::grid
