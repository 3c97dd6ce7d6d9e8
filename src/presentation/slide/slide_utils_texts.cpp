// Where the texts of a slide lie.
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/layouts/layout_utils.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/display/text_field.h"
#include "runtime/paint/contrast.h"

namespace rillex::presentation::SlideUtils {

using namespace Constants;

namespace {

// Used by both kinds of wrapped rectangle below, so a change here moves the left edge of the bands
// per line and of the whole-field rectangle alike.
constexpr int bandLead = 3; // how far a band that wraps a text begins before it
// Added to a line's measured width. The band begins 3 early, so of these 18 it keeps 15 beyond the
// end of the text.
constexpr int lineBandSpare = 18;

// Gives one band for each line, top to bottom, in the slide's coordinates. A line with x 10 and
// width 200, in a field whose left edge is at 100, gets a band from 107 to 325.
QList<QRectF> getLineMetricsRects(const TextField& field, const Slide& slide)
{
    const QRectF box = field.boundsIn(&slide);
    QList<QRectF> bands;
    int top = toInteger(box.top());
    for (int line = 0; line < field.lineCount(); ++line) {
        const LineMetrics metrics = field.lineMetrics(line);
        bands.append(QRectF(toInteger(metrics.x + box.left() - bandLead), top, toInteger(metrics.width + lineBandSpare), toInteger(metrics.height)));
        top = toInteger(top + metrics.height);
    }
    return bands;
}

QRectF aroundLines(const TextField& field, const Slide& slide)
{
    const QRectF box = field.boundsIn(&slide);
    const double start = box.left() + TextField::margin + getLeftMostTextXPos(field);
    return QRectF(start - bandLead, box.top(), getLargestWidth(field) + bandLead, box.height());
}

// Takes place and width from the host, not from the text, so the band keeps its width whatever the
// text says.
QRectF across(const DisplayObject& host, double height)
{
    return { host.x(), host.y(), host.width(), height };
}

} // namespace

SpriteTextField* getTextBox(const ISlide& slide, const QString& kind)
{
    return as<SpriteTextField>(getElementView(slide, kind));
}

// A field without lines gives 0.
int getLargestWidth(const TextField& field)
{
    double widest = 0;
    for (int line = 0; line < field.lineCount(); ++line)
        widest = std::max(widest, field.lineMetrics(line).width);
    return toInteger(widest);
}

int getLeftMostTextXPos(const TextField& field)
{
    // Starts from the first line and not from 0, which would win over centred lines: starts of 40
    // and 25 must give 25.
    double leftmost = field.lineMetrics(0).x;
    for (int line = 1; line < field.lineCount(); ++line)
        leftmost = std::min(leftmost, field.lineMetrics(line).x);
    return toInteger(leftmost);
}

// There are three cases: a single text, two texts with different vertical alignment, and two that
// share one. An empty list means that there is no rectangle to give.
QList<QRectF> getTextFieldRects(const Slide& slide)
{
    const auto shownBox = [&slide](const QString& kind) {
        const SpriteTextField* box = getTextBox(slide, kind);
        // An empty text with a graphic placeholder counts as shown even while its text field is
        // hidden.
        const bool isIcon = box && box->text().isEmpty() && box->graphicPlaceHolder();
        return box && (isIcon || box->textField()->isVisible()) ? box : nullptr;
    };
    const SpriteTextField* title = shownBox(STR_NODE_TITLE_TEXT);
    const SpriteTextField* subtitle = shownBox(STR_NODE_SUB_TITLE_TEXT);
    const ISlideLayout* layout = slide.layout();
    const Ref<LayoutVO> titleItem = layout ? layout->getTextElementLayoutObjtect(STR_NODE_TITLE_TEXT) : nullptr;
    const Ref<LayoutVO> subtitleItem = layout ? layout->getTextElementLayoutObjtect(STR_NODE_SUB_TITLE_TEXT) : nullptr;
    // From here to the end of the block at most one box is shown. Past it both pointers are set
    // and may be dereferenced.
    if (!title || !subtitle) {
        const SpriteTextField* only = title ? title : subtitle;
        const Ref<LayoutVO> item = title ? titleItem : subtitleItem;
        if (!only || !item || !only->parent()->isVisible())
            return {};
        return item->textBackgroundWrapsText ? getLineMetricsRects(*only->textField(), slide) : QList { across(*only->parent(), only->height()) };
    }
    if (!titleItem || !subtitleItem)
        return {};
    const Sprite& titleHost = *title->parent();
    const Sprite& subtitleHost = *subtitle->parent();
    const TextField& titleField = *title->textField();
    const TextField& subtitleField = *subtitle->textField();
    // The subtitle's own field passed the test above, but its host may still be hidden, and then
    // only the title counts.
    const bool showsBoth = subtitleHost.isVisible();
    // The title's record decides for both texts; the subtitle's own setting is read only when it
    // stands alone.
    const bool wraps = titleItem->textBackgroundWrapsText;

    // Texts aligned to different edges lie apart, so each gets its own rectangle; a common one
    // would also cover the space between them.
    if (titleItem->vAlign != subtitleItem->vAlign) {
        if (!showsBoth)
            return {};
        if (wraps)
            return { aroundLines(titleField, slide), aroundLines(subtitleField, slide) };
        return { across(titleHost, title->height()), across(subtitleHost, subtitle->height()) };
    }
    // A title 60 high and a subtitle 30 high share a band of 90, or of 60 when the subtitle's host
    // is hidden.
    const int height = titleHost.isVisible() ? toInteger(title->height() + (showsBoth ? subtitle->height() : 0)) : 0;
    // In a flipped layout the subtitle stands above the title, so the common band starts at the
    // subtitle's host. This is tested before wrapping, so such a layout gets one full band even
    // where its texts would be wrapped.
    if (showsBoth && LayoutUtils::isFlippedLayout(layout->name()))
        return { across(subtitleHost, height) };
    if (wraps)
        return getLineMetricsRects(titleField, slide) + (showsBoth ? getLineMetricsRects(subtitleField, slide) : QList<QRectF>());
    return { across(titleHost, height) };
}

bool isOnlyPrompt(const Xml& node)
{
    // Text made of blanks counts as empty, but a node with a value in the STR_ATTRIBUTE_GP_TYPE
    // attribute does not. In another active view the answer is false for every node.
    const QString kind = node.localName();
    return (kind == STR_NODE_TITLE_TEXT || kind == STR_NODE_SUB_TITLE_TEXT) && node.text().trimmed().isEmpty()
        && node.attribute(STR_ATTRIBUTE_GP_TYPE).isEmpty() && JQModel::instance().main().getActiveView() == u"presentationView";
}

// A mood may set the texts beside the picture, on its artwork. There a band of the ground's own colour does nothing but hide that.
static bool hidesOnlyArtwork(const SolidPaint& band, const Slide& slide)
{
    constexpr double hardlySeen = 1.1;
    const LayoutVO* title = slide.layout() ? slide.layout()->getTextElementLayoutObjtect(STR_NODE_TITLE_TEXT) : nullptr;
    // A layout that asks for a text background with STR_YES keeps its band, however little it
    // stands out from the ground.
    return slide.moodsModel() && title && title->textBackground != STR_YES
        && contrastOf(band.color, ThemeUtils::groundColorsOf(slide.data()).first()) < hardlySeen;
}

QString groundOfDesign(const Slide& slide)
{
    return slide.layout() ? LayoutUtils::getLayoutStructure(slide.layout()->name())->ground : QString();
}

// An alpha of 0 stands for no band, so callers get a paint in every case.
SolidPaint bandOfTexts(const Slide& slide)
{
    const SpriteTextField* title = getTextBox(slide, STR_NODE_TITLE_TEXT);
    const SpriteTextField* subtitle = getTextBox(slide, STR_NODE_SUB_TITLE_TEXT);
    const SpriteTextField* first = title ? title : subtitle;
    const auto shows = [](const SpriteTextField* box) { return box && box->textField()->isVisible(); };
    // The title's box, if there is one, must itself be visible; the subtitle's box is asked only
    // where there is no title. After that, one visible text field of the two is enough.
    const bool isShown = first && first->isVisible() && (shows(title) || shows(subtitle));
    if (!isShown)
        return { .alpha = 0 };
    const SolidPaint band = ThemeUtils::bandOf(slide.data());
    return hidesOnlyArtwork(band, slide) ? SolidPaint { .alpha = 0 } : band;
}

} // namespace rillex::presentation::SlideUtils
