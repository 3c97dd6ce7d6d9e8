#include "diagrams/carry/default_diagram_data.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/component/drawn_diagram.h"
#include "diagrams/diagram_engine.h"

namespace rillex::diagrams {
namespace {

class Designs : public DrawnDiagram {
protected:
    Designs()
    {
        DiagramDataModel::reset();
        useResourceSet();
        diagram->themeName = u"mltHighlightWhitebgRed"_s;
    }

    Xml freshData(const Xml& menuItem, const QString& category)
    {
        Xml data = Xml::element(u"diagramData"_s);
        data.setAttribute(PROP_DIAGRAM_NAME, menuItem.attribute(PROP_NAME));
        data.setAttribute(PROP_DIAGRAM_CATEGORY, category);
        data.setAttribute(PROP_DEFAULT_NODE, nodeCountText(4));
        const auto upgrade = make<DefaultDiagramData>();
        upgrade->oldDiagramData = data;
        upgrade->addEventListener(EVENT_GET_DIAGRAM_DATA, [&data](Event& event) { data = static_cast<DataEvent&>(event).data.toXml(); });
        upgrade->getDiagramData();
        settle();
        return data;
    }

    using Places = QMap<QString, QString>;
    Places places() const
    {
        Places all;
        for (const Ref<Control>& each : diagram->elements()) {
            const QRectF box = shownBox(*each);
            all[each->groupName] = QString::asprintf("%.1f %.1f %.1f %.1f turned %.1f layer %d shown %d", box.x() + 0.001, box.y() + 0.001,
                box.width(), box.height(), each->rotation(), each->parent()->childIndex(each), each->isVisible());
        }
        return all;
    }

    QStringList movedSince(const Places& before)
    {
        finish();
        const Places now = places();
        QStringList moved;
        for (const QString& key : before.keys()) {
            if (now.value(key) != before.value(key))
                moved.append(u"%1: %2, now %3"_s.arg(key, before.value(key), now.value(key)));
        }
        return moved.mid(0, 2);
    }
};

// Layouts place an element one way while they draw, and another way after an edit.
TEST_F(Designs, AnEditThatChangesNothingMovesNothing)
{
    for (const Category& category : categories()) {
        for (const Xml& menuItem : (model().*category.menu).standard.descendants(u"item"_s)) {
            if (menuItem.flag(PROP_HAS_CORPORATE_ASSET))
                continue;
            SCOPED_TRACE(qPrintable(menuItem.attribute(PROP_NAME)));
            diagram->setWidth(800);
            diagram->setHeight(400);
            draw(freshData(menuItem, category.name));
            finish();
            ASSERT_TRUE(diagram->isDrawn());
            const Places drawn = places();

            diagram->updateText(diagram->xmlMetadata().copy());
            EXPECT_EQ(movedSince(drawn), QStringList()) << "by its texts";
            diagram->applyTheme();
            EXPECT_EQ(movedSince(drawn), QStringList()) << "by its theme";
            for (const Xml& holder : diagram->xmlMetadata().elements())
                diagram->updateImageProperties(holder);
            EXPECT_EQ(movedSince(drawn), QStringList()) << "by its holders";
            for (const Xml& clip : thoseWith(diagram->xmlMetadata().elements(), PROP_TYPE, STR_SWF))
                diagram->onChangeAnimateElement(clip);
            EXPECT_EQ(movedSince(drawn), QStringList()) << "by its connectors";
            diagram->reset();
            EXPECT_EQ(movedSince(drawn), QStringList()) << "by a second drawing";
        }
    }
}

} // namespace
} // namespace rillex::diagrams
