#pragma once

#include <QDateTime>
#include <QStringList>

#include <optional>

namespace rillex::suite {

class StringUtils {
public:
    // These take single characters away. A text of several characters is none, and takes nothing away.
    static QString trim(const QString& text, const QString& character = u" "_s);
    static QString ltrim(const QString& text, const QString& character = u" "_s);
    static QString rtrim(const QString& text, const QString& character = u" "_s);
    static QString shrinkSequencesOf(const QString& text, const QString& character); // "a,,b" to "a,b"

    static QString replace(const QString& text, const QString& searched, const QString& replacement);
    static QString remove(const QString& text, const QString& searched) { return replace(text, searched, {}); }
    // Goes on until nothing is left to replace, also where a replacement makes a new occurrence with what stands around it.
    // Where that would never end, each occurrence is replaced once.
    static QString replaceAll(const QString& text, const QString& searched, const QString& replacement);

    static QString getFileName(const QString& path); // what follows the last "/"
    static QString getFolderName(const QString& path); // what comes before the first one

    // Times of the server: "January 5, 2017 09:07 PM", in UTC.
    static QString formatGMTTime(const QString& time); // "2 hrs ago"; "" when it is no time
    static std::optional<QDateTime> dateOfGMTTime(const QString& time); // its fields, as a local date
    static QString formatDate(const QDateTime& date); // such a date as "2 hrs ago"
    static int calculateMonth(const QString& name); // from 0, also by a part of the name; 12 for an unknown one
    static int calculateTime(const QString& marker, int hour); // "AM" or "PM" to 24 hours
    static const QStringList monthArray;

    static bool validateEmailReg(const QString& text); // whether there is an address in it
};

} // namespace rillex::suite
