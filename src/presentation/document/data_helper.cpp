/*
 * Provides the single DataHelper, the cleaning of chat texts and look-ups in the display tree.
 * cleanseChatText() builds patterns from the words that getBadWords() reads from the model, and
 * applies them one after another to its own copy of the text. The look-ups go to VXCoreUtils,
 * except for the search for the enclosing slide element.
 */
#include "presentation/document/data_helper.h"

#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_element.h"
#include "presentation/themes/vx_core_utils.h"

#include <QRegularExpression>

namespace rillex::presentation {

// Defined only in this source, so code elsewhere can name the type but can't create a lock for the
// public constructor.
class DataHelper::SingletonLock {};

DataHelper& DataHelper::instance()
{
    static const SingletonLock lock;
    // leak() gives up ownership, so the helper is not destroyed at exit.
    static DataHelper* const helper = make<DataHelper>(&lock).leak();
    return *helper;
}

DataHelper::DataHelper(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access. Use XMLUpdater._instance"_s);
}

// Texts

TextFormat DataHelper::getHighLightTextFormat(const TextFormat& format, quint32 color) const
{
    return { .size = format.size, .color = color, .align = format.align };
}

const QStringList& DataHelper::getBadWords()
{
    // The optional tells a list not yet read from an empty one. Words that reach the model after
    // the first call are not picked up.
    if (!_badWords) {
        _badWords.emplace();
        for (const Xml& word : JQModel::instance().xmlObWords().elements(u"word"_s))
            _badWords->append(word.text());
    }
    return *_badWords;
}

QString DataHelper::cleanseChatText(QString text)
{
    // What stands before and behind a word; "kept" stays. The last two find the start of longer words, and only for long ones.
    static const QStringList places { uR"(^()%1()$)"_s, uR"(^()%1(?<kept>\W))"_s, uR"((\W)%1()$)"_s, uR"((\W)%1(?<kept>\W))"_s, uR"((\W)%1)"_s,
        u"^()%1"_s };
    constexpr int wholeWordPlaces = 4;
    constexpr int longestShortWord = 3;
    constexpr auto options
        = QRegularExpression::CaseInsensitiveOption | QRegularExpression::MultilineOption | QRegularExpression::DotMatchesEverythingOption;

    for (const QString& word : getBadWords()) {
        // The word "xyz" leaves "xyzzy" alone, whereas "xyzz" is cut from its start and leaves
        // "y".
        for (const QString& place : word.size() > longestShortWord ? places : places.first(wholeWordPlaces)) {
            // The group holds a word's alternatives together; without it, a "|" in the word would
            // split the whole pattern.
            const QRegularExpression pattern(place.arg(u"(?:"_s + word + u')'), options); // the list's words are patterns
            if (!pattern.isValid())
                break;
            // Looked up by name because capture groups inside the word shift the number: it is 2
            // without any and 3 with one. Places without the group give -1 and put back only what
            // stood before the word.
            const qsizetype kept = pattern.namedCaptureGroups().indexOf(u"kept"_s);
            text.replace(pattern, kept > 0 ? uR"(\1\%1)"_s.arg(kept) : uR"(\1)"_s);
        }
    }
    return text;
}

// The display tree

bool DataHelper::isBelongs(const DisplayObject* object, const DisplayObject* ancestor) const
{
    return VXCoreUtils::isBelongs(object, ancestor);
}

bool DataHelper::isBelongsByClassName(const DisplayObject* object, const QString& className) const
{
    return VXCoreUtils::isBelongsByClassName(object, className);
}

SlideElement* DataHelper::getParentSlideElement(DisplayObject* object) const
{
    auto* host = as<SlideElement>(object);
    return host || !object ? host : object->ancestor<SlideElement>();
}

} // namespace rillex::presentation
