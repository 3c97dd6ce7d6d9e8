// What an editor, and the walk of a theme over the slides, do to a diagram.
#include "diagrams/host/chart_sprite.h"

#include "diagrams/host/hosted_diagram.h"
#include "presentation/model/jq_model.h"

namespace rillex::diagrams {

// Reads the same _graphic as hostedChart(), and is null when that holds the other kind or nothing.
HostedDiagram* ChartSprite::hostedDiagram() const
{
    return as<HostedDiagram>(_graphic.get());
}

// Borrowed from the hosted diagram, and null without one. Edits hold it in a Ref for the length of
// the call.
Diagram* ChartSprite::diagram() const
{
    return hostedDiagram() ? &hostedDiagram()->diagram() : nullptr;
}

// A chart does not take part in this: with one, or with no graphic, the answer is false.
bool ChartSprite::isRedrawing() const
{
    return hostedDiagram() && hostedDiagram()->isRedrawing();
}

// For edits that count as a change of the document. The mark is set before the diagram is looked
// up, so it is set even when the result is null and the edit does nothing. Edits that take
// diagram() instead leave the mark as it is.
Ref<Diagram> ChartSprite::diagramToChange()
{
    presentation::JQModel::instance().setHasChanges(true);
    return diagram();
}

// --- Themes

void ChartSprite::setThemeGroup(const QString& group)
{
    // Stores the group and no more: nothing is redrawn here, and without a diagram the group is
    // lost.
    if (diagram())
        diagram()->themeGroup = group;
}

QStringList ChartSprite::themeList() const
{
    return diagram() ? diagram()->diagramThemeList() : QStringList();
}

QString ChartSprite::diagramThemeName() const
{
    return diagram() ? diagram()->themeName : QString();
}

// --- Edits

void ChartSprite::updateText(const Xml& metadata, bool isTyped)
{
    // The flag becomes a named value, so that the diagram can tell typed text from text set in
    // another way.
    if (const Ref<Diagram> shown = diagramToChange())
        shown->updateText(metadata, isTyped ? Diagram::Typed::Yes : Diagram::Typed::No);
}

void ChartSprite::updateMicroChartText(const Xml& holder)
{
    if (const Ref<Diagram> shown = diagramToChange())
        shown->updateMicroChartText(holder);
}

void ChartSprite::addImage(const QString& fileName, const QImage& picture, const Xml& holder)
{
    if (const Ref<Diagram> shown = diagramToChange())
        shown->addImage(fileName, picture, holder);
}

void ChartSprite::diagramShapeChange(const QString& shapeName, const Control& element)
{
    if (const Ref<Diagram> shown = diagramToChange())
        shown->seletedShapeRedesign(shapeName, element);
}

void ChartSprite::changeToIconImage(const QString& iconName, const Xml& holder, const QString& fileName, const QImage& picture)
{
    if (const Ref<Diagram> shown = diagramToChange())
        shown->changeToIconImage(iconName, holder, fileName, picture);
}

void ChartSprite::onChangeAnimateElement(const Xml& clipItem)
{
    // Takes diagram(), not diagramToChange(): this call does not mark the document as changed by
    // itself. The same goes for the two edits after it.
    if (const Ref<Diagram> shown = diagram())
        shown->onChangeAnimateElement(clipItem);
}

void ChartSprite::onChangeMultiHolderChildren(const Xml& holder, const Xml& child, const QString& fileName, const QImage& picture)
{
    if (const Ref<Diagram> shown = diagram())
        shown->onChangeMultiHolderChildren(holder, child, fileName, picture);
}

void ChartSprite::updateImageProperties(const Xml& holder)
{
    if (const Ref<Diagram> shown = diagram())
        shown->updateImageProperties(holder);
}

void ChartSprite::layoutChange()
{
    // The Ref keeps the hosted diagram alive while it builds its diagram anew, even if the sprite
    // lets go of it meanwhile.
    if (const Ref<HostedDiagram> hosted = hostedDiagram())
        hosted->createDiagram();
}

} // namespace rillex::diagrams
