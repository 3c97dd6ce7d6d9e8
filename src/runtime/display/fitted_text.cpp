/*
 * Finds the size at which words fit a field, and shortens them when none will do. The TextField
 * itself does the measuring: each try sets size and text and then asks for height and broken
 * words. showFitted() tries whole words first, then syllables, then the height alone, and cuts
 * with dots at the end. As tries leave their traces in the field, the chosen state is shown once
 * more before it is judged.
 */
#include "runtime/display/fitted_text.h"

#include "runtime/text/fitting_size.h"
#include "runtime/text/syllables.h"

#include <QTextBoundaryFinder>

namespace rillex {

bool showFitted(TextField& field, const QString& words, double height, double smallestSize, Hyphens hyphens)
{
    constexpr double muchSmaller = 0.66;
    QString text = words;
    const auto show = [&](const QString& shown, double size) {
        field.setDefaultFormat({ .size = size });
        field.setText(shown);
    };
    const auto fits = [&](double size) {
        show(text, size);
        return field.textHeight() <= height && !field.breaksWord();
    };
    const auto isWhole = [&] { return field.textHeight() <= height || field.lineCount() == 1; }; // there is nothing lower than a line
    const auto isLowEnough = [&](double size) {
        show(text, size);
        return field.textHeight() <= height;
    };
    // Read before the first try, since show() overwrites the default size. The field must come
    // with one.
    const double largest = *field.defaultFormat().size;
    double size = fittingSize(largest, smallestSize, fits);
    show(text, size);
    const bool isBroken = field.breaksWord();
    if (isBroken || (hyphens == Hyphens::Welcome && size < muchSmaller * largest)) {
        text = withSoftHyphens(words);
        const double sizeOfSyllables = fittingSize(largest, smallestSize, fits);
        // Whole words are preferred unless syllables gain much. From 30, words that fit at 12 are
        // below 19.8, so syllables are tried: if these fit at 20, 12 is below 13.2 and they win;
        // at 18 the limit is 11.88 and the words stay whole.
        if (isBroken || size < muchSmaller * sizeOfSyllables)
            size = sizeOfSyllables;
        else
            text = words;
    }
    show(text, size);
    if (field.breaksWord()) // at any size: then only the height decides
        size = fittingSize(largest, smallestSize, isLowEnough);
    show(text, size);
    if (isWhole())
        return true;

    const qsizetype most = lengthWithDots(text, [&](const QString& beginning) {
        show(beginning, size);
        return isWhole();
    });
    // Cuts at the last blank within the length that fits, so no word is split. A text without one
    // is cut between letters.
    const qsizetype lastBlank = text.lastIndexOf(u' ', most);
    show(withDots(text, lastBlank > 0 ? lastBlank : most), size);
    return false;
}

qsizetype lengthWithDots(const QString& text, const std::function<bool(const QString&)>& fits)
{
    QList<qsizetype> ends { 0 };
    QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, text);
    while (finder.toNextBoundary() > 0)
        ends.append(finder.position());
    // The search halves the range, so fits must not hold again for a longer beginning once it has
    // failed. It starts behind the 0, which is therefore the answer when nothing fits or the text
    // is empty.
    return *std::prev(std::partition_point(ends.cbegin() + 1, ends.cend(), [&](qsizetype end) { return fits(withDots(text, end)); }));
}

QString withDots(const QString& text, qsizetype length)
{
    return text.left(length).trimmed() + u'…';
}

double sizeOfWholeWords(TextField& field, double size)
{
    constexpr double least = 0.33; // of the size
    const auto keepsWords = [&field](double tried) {
        field.setFormat({ .size = tried });
        return !field.breaksWord();
    };
    const double sizeOfWords = fittingSize(size, size * least, keepsWords);
    // Asking again also puts the field into the size found. If a word breaks even there, the full
    // size is the answer.
    return keepsWords(sizeOfWords) ? sizeOfWords : size;
}

} // namespace rillex
