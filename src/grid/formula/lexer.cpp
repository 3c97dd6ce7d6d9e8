/*
 * Turns the text of a formula into tokens, one per call of next(). A call skips spaces, chooses a
 * reader by the first character and lets it move _position past the token; start and length follow
 * from how far that moved. The type of the token just given stays in _previous, which decides
 * whether a plus or minus is a sign, so tokens have to be read in order. Past the end at() gives a
 * null character, so the loops over digits, names and spaces stop there without a check of the
 * length.
 */
#include "grid/formula/lexer.h"

#include "grid/format/value_tests.h"
#include "runtime/object/error.h"
#include "runtime/object/written_number.h"

namespace rillex::grid {

using enum ExpressionTokenType;

// Dollars, colons and exclamation marks count too, so that $A$1:C3 comes out as one name and no
// operator has to join its corners.
static bool isNamePart(QChar c)
{
    if (c.unicode() < 128)
        return c.isLetterOrNumber() || u"$_!:[]'"_s.contains(c);
    switch (c.category()) {
    case QChar::Symbol_Currency:
    case QChar::Punctuation_Connector:
    case QChar::Number_Letter:
    case QChar::Mark_SpacingCombining:
        return true;
    default:
        return false;
    }
}

// After these types a plus or minus joins two operands: A1-2 and 5%-1 subtract, while 2*-3 has a
// sign. Function is absent because its token takes in the opening bracket, so the minus in SUM(-1)
// is a sign.
static bool endsOperand(ExpressionTokenType type)
{
    switch (type) {
    case Number:
    case Text:
    case Boolean:
    case Variable:
    case CloseBracket:
    case CloseBrace:
    case Percent:
        return true;
    default:
        return false;
    }
}

std::optional<ExpressionToken> Lexer::next()
{
    skipSpaces();
    if (_position >= _text.size())
        return std::nullopt;

    const qsizetype start = _position;
    ExpressionToken token = read();
    token.start = start;
    // May be longer than the name or number itself: a number takes the spaces behind it along, and
    // a function its bracket.
    token.length = _position - start;
    // Set after read(), which still needs the type of the token before this one.
    _previous = token.type;
    return token;
}

void Lexer::skipSpaces()
{
    while (at(_position) == u' ')
        ++_position;
}

ExpressionToken Lexer::read()
{
    const QChar c = at(_position);
    // Digits and the apostrophe are name characters as well, so numbers and quoted names are tried
    // before names; the other way round, 12 would become a Variable.
    if (isDigit(c) || c == u'.')
        return readNumber();
    if (c == u'"')
        return readText();
    if (c == u'\'')
        return readQuotedName();
    return isNamePart(c) ? readName() : readOperator();
}

// Numbers

// A bar belongs to the number when a whole part and a numerator stand before it: 1 1/2, but not 1/2 or 2 500/4.
bool Lexer::isFractionBar(qsizetype start) const
{
    const QChar after = at(_position + 1);
    if (at(_position) != u'/' || (!isDigit(after) && after != u' '))
        return false;
    // For 1 1/2 this is "1 1": a space, a numerator behind it and no grouped whole number, so the
    // bar is taken. "2 500" is whole, and its bar stays a division. A second bar is refused
    // because the first is already in here.
    const QStringView read = QStringView(_text).sliced(start, _position - start);
    const qsizetype space = read.indexOf(u' ');
    return space > 0 && !read.sliced(space).trimmed().isEmpty() && !read.contains(u'/') && !readWrittenNumber(read.toString()).isWhole();
}

// For 1 1/2 the space is at 1 and the bar at 3, which gives (2 * 1 + 1) / 2 = 1.5. The text must
// have a space before its bar, as isFractionBar() ensures.
static double mixedFraction(QStringView text)
{
    const qsizetype space = text.indexOf(u' ');
    const qsizetype bar = text.indexOf(u'/');
    const double denominator = toNumber(text.sliced(bar + 1));
    return (denominator * toNumber(text.first(space)) + toNumber(text.sliced(space, bar - space))) / denominator;
}

ExpressionToken Lexer::readNumber()
{
    const qsizetype start = _position;
    while (isDigit(at(_position)) || at(_position) == u'.' || at(_position) == u' ' || isFractionBar(start))
        ++_position;
    if (at(_position).toLower() == u'e') {
        ++_position;
        // The sign is part of the exponent, so 1e-3 does not end at the minus and become a
        // subtraction.
        if (at(_position) == u'+' || at(_position) == u'-')
            ++_position;
        while (isDigit(at(_position)))
            ++_position;
    }

    const QStringView text = QStringView(_text).sliced(start, _position - start).trimmed();
    if (text.contains(u'/'))
        return { Number, {}, mixedFraction(text) };
    // Spaces may group digits: 2 500 is the single number 2500.
    if (const WrittenNumber grouped = text.contains(u' ') ? readWrittenNumber(text.toString()) : WrittenNumber(); grouped.isWhole())
        return { Number, {}, toNumber(grouped.number) };
    const bool isWhole = std::all_of(text.begin(), text.end(), [](QChar c) { return isDigit(c) || c == u' '; });
    // Digits with spaces that form no grouped number count up to the first space, so 1 1 gives 1.
    // Without a space the search ends at the end of the text and keeps all of it.
    return { Number, {}, toNumber(isWhole ? text.first(std::find(text.begin(), text.end(), u' ') - text.begin()) : text) };
}

// Texts and names

ExpressionToken Lexer::readText()
{
    QString content;
    for (++_position; _position < _text.size(); ++_position) {
        // A quote moves the position on by one. A second quote there is added once, anything else
        // ends the text with the position already behind it: "a ""b""" gives a "b". A text that is
        // not closed runs to the end of the formula.
        if (at(_position) == u'"' && at(++_position) != u'"')
            break;
        content += at(_position);
    }
    return { Text, content };
}

ExpressionToken Lexer::readName()
{
    const qsizetype start = _position;
    while (isNamePart(at(_position)))
        ++_position;
    const qsizetype end = _position;
    const QString name = _text.mid(start, end - start);

    // Spaces may stand between a function's name and its bracket. This test comes before those for
    // true and false, so a name with a bracket is a Function whatever it says.
    skipSpaces();
    if (at(_position) == u'(') {
        ++_position;
        return { Function, name };
    }
    // Goes back over the spaces just skipped, so that they do not count in the length of the name.
    _position = end;
    if (name.compare(u"true", Qt::CaseInsensitive) == 0)
        return { Boolean, name, 1 };
    return { name.compare(u"false", Qt::CaseInsensitive) == 0 ? Boolean : Variable, name };
}

// The quotes stay part of the name: 'It''s'!B2 is 'It's'!B2.
ExpressionToken Lexer::readQuotedName()
{
    QString name = u"'"_s;
    for (++_position; _position < _text.size(); ++_position) {
        if (at(_position) == u'\'' && at(++_position) != u'\'')
            break;
        name += at(_position);
    }
    name += u'\'';
    // Takes up what follows the closing quote directly, such as !B2. No bracket is looked for, so
    // a quoted name is a Variable even before one.
    for (; isNamePart(at(_position)); ++_position)
        name += at(_position);
    return { Variable, name };
}

// Operators

bool Lexer::signFollows() const
{
    // Without a token before it, a plus or minus opens the formula and is a sign.
    return !_previous || !endsOperand(*_previous);
}

ExpressionToken Lexer::readOperator()
{
    struct Operator {
        QStringView text;
        ExpressionTokenType type;
    };
    // The first match wins, so the operators of two characters stand before those of one;
    // otherwise <= would be read as < and then =.
    static constexpr Operator operators[] {
        { u"<=", LessThanOrEqualTo },
        { u">=", GreaterThanOrEqualTo },
        { u"<>", NotEqual },
        { u"<", LessThan },
        { u">", GreaterThan },
        { u"=", Equal },
        { u"+", Plus },
        { u"-", Minus },
        { u"*", Multiply },
        { u"/", Divide },
        { u"^", Power },
        { u"%", Percent },
        { u"&", StringConcat },
        { u"(", OpenBracket },
        { u")", CloseBracket },
        { u"{", OpenBrace },
        { u"}", CloseBrace },
        { u",", Comma },
        { u";", SemiColon },
    };

    for (const Operator& candidate : operators) {
        if (!QStringView(_text).sliced(_position).startsWith(candidate.text))
            continue;
        _position += candidate.text.size();
        if (candidate.type == Plus && signFollows())
            return { UnaryPlus };
        return { candidate.type == Minus && signFollows() ? UnaryMinus : candidate.type };
    }
    // The place is counted from 1: for "A1 ? 2" the index is 3 and the message says 4.
    throw Error(u"Unexpected \"%1\" at %2"_s.arg(at(_position)).arg(_position + 1));
}

} // namespace rillex::grid
