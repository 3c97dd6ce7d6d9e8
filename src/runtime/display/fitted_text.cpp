#include "runtime/display/fitted_text.h"

#include "runtime/text/fitting_size.h"
#include "runtime/text/syllables.h"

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
    const double largest = *field.defaultFormat().size;
    double size = fittingSize(largest, smallestSize, fits);
    show(text, size);
    const bool isBroken = field.breaksWord();
    if (isBroken || (hyphens == Hyphens::Welcome && size < muchSmaller * largest)) {
        text = withSoftHyphens(words);
        const double sizeOfSyllables = fittingSize(largest, smallestSize, fits);
        if (isBroken || size < muchSmaller * sizeOfSyllables)
            size = sizeOfSyllables;
        else
            text = words;
    }
    show(text, size);
    if (field.breaksWord()) // even so: then it needs to be no smaller than its lines
        size = fittingSize(largest, smallestSize, isLowEnough);
    show(text, size);
    if (isWhole())
        return true;

    const auto beginning = [&](qsizetype length) { return text.left(length).trimmed() + u'…'; };
    const auto lengths = std::views::iota(qsizetype(1), std::max<qsizetype>(text.size(), 1));
    const auto fitsUpTo = [&](qsizetype length) {
        show(beginning(length), size);
        return isWhole();
    };
    qsizetype most = std::ranges::partition_point(lengths, fitsUpTo) - lengths.begin();
    if (most > 0 && text[most - 1].isHighSurrogate())
        --most;
    const qsizetype lastBlank = text.lastIndexOf(u' ', most);
    show(beginning(lastBlank > 0 ? lastBlank : most), size);
    return false;
}

double sizeOfWholeWords(TextField& field, double size)
{
    constexpr double least = 0.33; // of the size
    const auto keepsWords = [&field](double tried) {
        field.setFormat({ .size = tried });
        return !field.breaksWord();
    };
    const double sizeOfWords = fittingSize(size, size * least, keepsWords);
    return keepsWords(sizeOfWords) ? sizeOfWords : size;
}

} // namespace rillex
