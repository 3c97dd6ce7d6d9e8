/*
 * Answers from a diagram's attributes, its kept template and the loaded styles what kind of design
 * it is, and so who decides its size. The predicates build on each other: isScene() needs
 * isUniqueStyle() and the negation of isLaidOutForBox(), which rests on isLinearDiagram(). Nothing
 * is remembered here, so an answer that reads DiagramDataModel can change once a template has been
 * loaded.
 */
#include "diagrams/catalogue/styles.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/items.h"
#include "runtime/component/style_manager.h"

namespace rillex::diagrams::DiagramUtils {

Xml getDiagramStyleXml(const QString& diagramName, const QString& device, const QString& orientation)
{
    const DiagramDataModel& model = DiagramDataModel::instance();
    const Xml styles = model.arrDiagramStyle.value(diagramName);
    // The template decides whether there are devices. While it is absent the attribute reads as
    // empty, and the whole style entry is returned with device and orientation ignored.
    if (model.arrLoadedDiagramData.value(diagramName).attribute(PROP_SUPPORTED_DEVICE).isEmpty())
        return styles;
    return styles.childWith(PROP_NAME, device).childWith(PROP_NAME, orientation);
}

bool namesUniqueStyle(const QString& defaultUniqueStyle)
{
    return !defaultUniqueStyle.isEmpty() && defaultUniqueStyle != STR_DEFAULT;
}

bool isUniqueStyle(const Xml& diagramData)
{
    static const QStringList wholeSlides { STR_CATEGORY_COVER_PAGES, STR_CATEGORY_HERO_IMAGES, STR_CATEGORY_HERO_TEXT };
    static const QStringList edges { u"true"_s, STR_FRONT, STR_BACK };
    const QString category = diagramData.attribute(PROP_DIAGRAM_CATEGORY);
    // Quotes count by category alone, the other three by category or sub-category. An animated
    // element counts where its edges are "true", front or back.
    return category == STR_CATEGORY_QUOTES || wholeSlides.contains(category) || wholeSlides.contains(diagramData.attribute(PROP_DIAGRAM_SUB_CATEGORY))
        || namesUniqueStyle(diagramData.attribute(PROP_DEFAULT_UNIQUE_STYLE))
        || (diagramData.flag(PROP_ANIMATE_ELEMENT) && edges.contains(diagramData.attribute(PROP_ANIMATE_ELEMENT_EDGES)));
}

bool isLaidOutForBox(const Xml& diagramData)
{
    // This can hold together with isUniqueStyle(): a linear diagram in the quotes category with
    // the style "Default" satisfies both, and is then no scene.
    return isLinearDiagram(diagramData) && !namesUniqueStyle(diagramData.attribute(PROP_DEFAULT_UNIQUE_STYLE));
}

bool isScene(const Xml& diagramData)
{
    return isUniqueStyle(diagramData) && !isLaidOutForBox(diagramData);
}

bool isUniqueDiagram(const Xml& diagramData)
{
    return isUniqueStyle(diagramData) || !templateOf(diagramData).attribute(PROP_UNIQUE_STYLE_LIST).isEmpty();
}

bool isLinearDiagram(const Xml& diagramData)
{
    return isLaidOutType(diagramData.attribute(PROP_DIAGRAM_TYPE));
}

QString getLayoutMappingName(const Xml& diagramData)
{
    // Joined without a separator: "Phones", "Tablet" and "Portrait" give "PhonesTabletPortrait".
    return diagramData.attribute(PROP_DIAGRAM_NAME) + diagramData.attribute(PROP_SELECTED_DEVICE) + diagramData.attribute(PROP_SELECTED_ORIENTATION);
}

StyleDeclaration* getStyleObject(const QString& styleName)
{
    return StyleManager::instance().declaration(u'.' + styleName);
}

} // namespace rillex::diagrams::DiagramUtils
