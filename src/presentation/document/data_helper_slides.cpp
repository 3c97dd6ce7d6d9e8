/*
 * Edits and reads the slides of the open document, where a slide exists twice: as an XML node
 * under the document and as a view in arrSlideInstances of JQModel. Both are addressed by a
 * position counted from 0, so a change to one list has to be matched in the other for positions to
 * keep meaning the same slide. Xml values act as handles on shared nodes, which is why setting an
 * attribute on a fetched slide alters the document itself. Searching, inserting and moving of
 * nodes is left to SlideNodes.
 */
#include "presentation/document/app_controller.h"
#include "presentation/document/data_helper.h"
#include "presentation/document/slide_nodes.h"
#include "presentation/model/constants.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide.h"
#include "presentation/themes/theme_utils.h"

namespace rillex::presentation {

using namespace Constants;

Xml DataHelper::getDocumentSlides() const
{
    return JQModel::instance().xmlDocContent();
}

int DataHelper::getSlideCount() const
{
    return int(SlideNodes::slides(getDocumentSlides()).size());
}

// A position outside the slides gives an empty Xml, not an error.
Xml DataHelper::getSlideByOrder(int position) const
{
    return SlideNodes::slides(getDocumentSlides()).value(position);
}

Xml DataHelper::getSlideById(const QString& id) const
{
    return SlideNodes::withId(SlideNodes::slides(getDocumentSlides()), id);
}

int DataHelper::getSlideNumber(const Xml& slide) const
{
    return SlideNodes::positionOf(SlideNodes::slides(getDocumentSlides()), slide);
}

// Adds only the node; its view comes separately through addSlideInstance.
void DataHelper::addSlide(const Xml& slide, int position, KeepStyle keepStyle)
{
    // The theme is applied before the slide goes into the document, so it is never there in its
    // old style.
    if (keepStyle == KeepStyle::No)
        ThemeUtils::applyThemeToSlide(getXmlCurrentDocTheme(), slide);
    SlideNodes::insert(getDocumentSlides(), slide, position);
    JQModel::instance().intCurrentSlideNumber = position;
}

// Node and view go together, so that the slides behind them move up by one in both lists.
void DataHelper::deleteSlide(int position)
{
    getSlideByOrder(position).remove();
    removeSlideInstance(position);
}

void DataHelper::reOrderSlides(int from, int to, const QString& where)
{
    SlideNodes::move(getDocumentSlides(), from, to, where);
}

void DataHelper::applyStyleToSlide(const Xml& slide, const Xml& style, const QString& nodeName, const QString& styleIndex)
{
    // Writes each name without asking whether the style has it, so values of the former style
    // don't linger.
    const auto take = [&](const QString& child, std::initializer_list<QString> names) {
        for (const QString& name : names)
            slide.child(child).setAttribute(name, style.attribute(name));
    };
    Xml background = slide.child(nodeName);
    const bool hasPattern = style.hasAttribute(STR_ATTRIBUTE_BG_PATTERN_PATH);
    // A pattern is drawn only where the style both names a path and says yes. Without a path the
    // flag becomes no, and the slide's old path stays behind unused by this flag.
    background.setAttribute(STR_ATTRIBUTE_DRAW_PATTERN, hasPattern && style.attribute(STR_ATTRIBUTE_DRAW_PATTERN) == STR_YES ? STR_YES : STR_NO);
    if (hasPattern)
        take(nodeName, { STR_ATTRIBUTE_BG_PATTERN_PATH });
    background.setAttribute(STR_ATTRIBUTE_PATTERN_REPEAT, style.attribute(STR_ATTRIBUTE_PATTERN_REPEAT, STR_NO));

    background.setAttribute(STR_ATTRIBUTE_BG_STYLE_INDEX, styleIndex);
    take(nodeName,
        { STR_ATTRIBUTE_BG_COLOR, STR_ATTRIBUTE_ALPHA, STR_ATTRIBUTE_RATIO, STR_ATTRIBUTE_BG_GRADIENT_TYPE, STR_ATTRIBUTE_BG_GRADIENT_ROTATION });
    take(nodeName, { STR_ATTRIBUTE_TEXT_BG_COLOR, STR_ATTRIBUTE_TEXT_BG_ALPHA, STR_ATTRIBUTE_TEXT_BG_RATIO });
    take(nodeName, { STR_ATTRIBUTE_TEXT_BG_GRADIENT_TYPE, STR_ATTRIBUTE_TEXT_BG_GRADIENT_ROTATION });
    // Of the two texts only the colours change, and the subtitle keeps its own under other
    // attribute names than the title.
    take(STR_NODE_TITLE_TEXT, { STR_ATTRIBUTE_FONT_COLOR, STR_ATTRIBUTE_FONT_HIGHLIGHT_COLOR });
    take(STR_NODE_SUB_TITLE_TEXT, { STR_ATTRIBUTE_ALT_FONT_COLOR, STR_ATTRIBUTE_ALT_FONT_HIGHLIGHT_COLOR });
}

static void takeAttributes(Xml target, const Xml& source)
{
    // The loop runs over a copy of the list, so it holds even when target and source are one node.
    // Attributes that only the target has are kept.
    for (const auto& [name, value] : QList(source.attributes()))
        target.setAttribute(name, value);
}

void DataHelper::mergeSlideStyleToActualSlide(const Xml& target, const Xml& source)
{
    const QString kind = target.localName();
    if (kind == STR_NODE_TITLE_TEXT || kind == STR_NODE_SUB_TITLE_TEXT || kind == STR_NODE_BACKGROUND) {
        takeAttributes(target, source);
    } else if (kind == STR_NODE_CHART || kind == STR_NODE_DIAGRAM) {
        // What counts for these kinds sits on their first child element, not on the node itself.
        takeAttributes(target.elements().value(0), source.elements().value(0));
    } else if (kind == STR_NODE_ZAVADOV && source) {
        // The parent is fetched first, as the node can't lead to it once removed. A copy is
        // appended, so the source stays in its own tree; with an empty source the old node is
        // kept.
        Xml slide = target.parent();
        slide.child(kind).remove();
        slide.append(source.copy());
    }
}

// A name with a small i in front goes to slides whose view has a chart, another such as
// "textMiddle" to those without. Slides that have no view are left alone.
void DataHelper::applyLayoutToAllSlides(const QString& layoutName)
{
    const bool isForGraphics = layoutName.startsWith(u'i');
    int position = 0;
    for (Xml slide : SlideNodes::slides(getDocumentSlides())) {
        // The position advances for every slide, also for skipped ones, to keep nodes and views in
        // step.
        const Slide* view = getSlideInstance(position++);
        if (view && view->isChartPresent() == isForGraphics)
            slide.setAttribute(STR_ATTRIBUTE_LAYOUT, layoutName);
    }
}

// Their views

void DataHelper::addSlideInstance(Slide* view, int position)
{
    auto& views = JQModel::instance().arrSlideInstances;
    // With 3 views, position 1 inserts before the second; 3, 7 or -1 puts the view at the end.
    if (view)
        views.insert(position >= 0 && position < views.size() ? position : views.size(), view);
}

Slide* DataHelper::getSlideInstance(int position) const
{
    return as<Slide>(JQModel::instance().arrSlideInstances.value(position).get());
}

void DataHelper::removeSlideInstance(int position)
{
    // The check also covers positions outside the list, which removeAt doesn't allow.
    if (getSlideInstance(position))
        JQModel::instance().arrSlideInstances.removeAt(position);
}

void DataHelper::resizeAllSlide()
{
    const EngineHost& host = JQModel::instance().main();
    const DisplayObject* stage = host.appStage();
    for (int position = 0; stage && position < JQModel::instance().arrSlideInstances.size(); ++position) {
        if (Slide* view = getSlideInstance(position)) {
            // Off the iPhone the width follows from the height at 4:3, so a stage 768 high gives
            // slides 1024 wide.
            view->setWidth(host.isIphone() ? stage->width() : stage->height() * 4 / 3);
            view->setHeight(stage->height());
            view->resize();
        }
    }
}

QSizeF DataHelper::getSlideDimensions() const
{
    return JQModel::instance().hasMain() ? QSizeF(INT_SLIDE_DEFAULT_WIDTH, INT_SLIDE_DEFAULT_HEIGHT) : QSizeF(10, 10);
}

// Their theme and their titles

QString DataHelper::getCurrentDocTheme() const
{
    return getDocumentSlides().attribute(STR_ATTRIBUTE_THEME, STR_DEFAULT_THEME_ID);
}

QString DataHelper::getCurrentDocThemeName() const
{
    return getDocumentSlides().attribute(u"name"_s, STR_DEFAULT_THEME_ID);
}

// Goes by the theme name in the application's model, not by the document's attribute as
// getCurrentDocTheme does. Without a model or a match, the first theme serves.
Xml DataHelper::getXmlCurrentDocTheme() const
{
    const Xml themes = JQModel::instance().xmlThemeContent();
    const AppModel* model = JQModel::instance().main().appModel();
    const Xml theme = model ? themes.childWith(STR_ATTRIBUTE_ID, model->themeName) : Xml();
    return theme ? theme : themes.elements().value(0);
}

static QString withoutMarks(QString text)
{
    return text.remove(u"!!"_s);
}

QList<DataHelper::SlideTitle> DataHelper::getSlideTitlesArray() const
{
    const AppController* controller = JQModel::instance().main().appController();
    QList<SlideTitle> titles;
    for (const Xml& slide : SlideNodes::slides(controller ? controller->documentXML() : Xml())) {
        const int index = int(titles.size());
        const QString text = slide.child(STR_NODE_TITLE_TEXT).text();
        // The untouched prompt counts as no title, so such a slide is listed by its number alone.
        const QString title = text == u"TAP TO ADD !!TITLE!!"_s ? QString() : withoutMarks(text);
        // The label counts from 1 and the index from 0: the second slide, titled "SPIDER!!MAN!!",
        // becomes "Slide 2 : SPIDERMAN" with index 1.
        titles.append({ u"Slide "_s + QString::number(index + 1) + (title.isEmpty() ? title : u" : "_s + title), index });
    }
    // The credits take the index right behind the last slide, or 0 when there are none.
    titles.append({ u"Credits"_s, int(titles.size()) });
    return titles;
}

Xml DataHelper::getSplittedSlideTitle() const
{
    Xml tags = Xml::element(u"tags"_s);
    if (const Xml title = getSlideByOrder(JQModel::instance().intCurrentSlideNumber).child(STR_NODE_TITLE_TEXT)) {
        // "BATMAN AND !!ROBIN!!" gives the tags BATMAN, AND and ROBIN. Two spaces in a row give an
        // empty tag between them.
        for (const QString& word : title.text().split(u' '))
            tags.append(u"tag"_s).setText(withoutMarks(word));
    }
    return tags;
}

} // namespace rillex::presentation
