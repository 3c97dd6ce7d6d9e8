/*
 * Draws the menus' designs with real resources and measures the result: where elements lie,
 * whether texts fit, and what moves after an edit. A test makes data with freshData(), which
 * passes it through the upgrade, sets the diagram's size, calls draw() and then finish(), and
 * measures only after that. The fixture turns the drawing into strings, so that a failure names
 * the element concerned. The last tests check that old names still lead to designs and that an
 * organisation's assets load from a server.
 */
#include "diagrams/carry/default_diagram_data.h"
#include "diagrams/carry/legacy_names.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/component/drawn_diagram.h"
#include "diagrams/diagram_engine.h"
#include "diagrams/elements/number_text.h"
#include "local_server.h"
#include "runtime/asset/resource_set.h"

namespace rillex::diagrams {
namespace {

class Designs : public DrawnDiagram {
protected:
    Designs()
    {
        // The model is shared state that tests change, so each one starts from a reset model.
        DiagramDataModel::reset();
        useResourceSet();
        diagram->themeName = u"mltHighlightWhitebgRed"_s;
    }

    // Stores only name, category and count, so the upgrade has to supply the content of the
    // design.
    Xml freshData(const Xml& menuItem, const QString& category, int nodes = 4)
    {
        Xml data = Xml::element(u"diagramData"_s);
        data.setAttribute(PROP_DIAGRAM_NAME, menuItem.attribute(PROP_NAME));
        data.setAttribute(PROP_DIAGRAM_CATEGORY, category);
        data.setAttribute(PROP_DEFAULT_NODE, nodeCountText(nodes));
        return upgraded(data, menuItem.flag(PROP_HAS_CORPORATE_ASSET));
    }

    // Uses its parameter for the result as well: the listener overwrites data when the event
    // comes. If none comes, the caller gets back what it passed in.
    Xml upgraded(Xml data, bool hasCorporateAssets = false)
    {
        const auto upgrade = make<DefaultDiagramData>();
        upgrade->oldDiagramData = data;
        upgrade->hasCorporateAssets = hasCorporateAssets;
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
            // One decimal hides tiny differences in the arithmetic. The added 0.001 keeps values
            // just below zero from printing as "-0.0", which would differ from "0.0" as a string.
            // Layer is the position among the siblings, so a change in stacking counts as a move
            // too.
            all[each->groupName] = QString::asprintf("%.1f %.1f %.1f %.1f turned %.1f layer %d shown %d", box.x() + 0.001, box.y() + 0.001,
                box.width(), box.height(), each->rotation(), each->parent()->childIndex(each), each->isVisible());
        }
        return all;
    }

    // Lets the edit finish before it measures. Elements that are new since then go unreported,
    // while one that vanished shows an empty place after "now". Two entries are enough for a
    // message.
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

    // Of the letters: their box is much larger.
    static QRectF lettersOf(const TextHolder& text)
    {
        const TextField& field = *text.textField();
        // The box begins where the field's letters begin and is just as high as they are, so only
        // the horizontal alignment still matters below.
        const QRectF box(text.x(), text.y() + field.y() + TextField::margin, text.width(), field.textHeight());
        return alignedIn(
            box.adjusted(TextField::margin, 0, -TextField::margin, 0), { field.textWidth(), field.textHeight() }, text.getTextHAlign(), TOP);
    }

    static bool isCutOrBroken(const TextHolder& text)
    {
        const TextField& field = *text.textField();
        // Width tells something only about a single line, since a field that wraps breaks its text
        // instead. There the sign of a lack of room is a word broken in two.
        return field.textHeight() > text.height() || (!field.wraps() && field.textWidth() > text.width()) || field.breaksWord();
    }

    // With long words and numbers in the place of all texts
    QStringList flawsWhenLong(const QRectF& room)
    {
        // Edits a copy and hands it to updateText(), so the new texts take the same way as an
        // edit. The diagram must have been drawn before.
        const Xml metadata = diagram->xmlMetadata().copy();
        for (Xml item : metadata.descendants(u"text"_s)) {
            const QString type = item.attribute(PROP_TYPE);
            if (item.attribute(PROP_TEXT).size() == 1) // it counts the nodes
                continue;
            // The first node gets one digit and the others nine characters, so that numbers of
            // very different length have to agree on one size, which flaws() checks.
            if (type == STR_NUMBER)
                item.setAttribute(PROP_TEXT, nodeOf(item) == 1 ? u"7"_s : u"1,234,567"_s);
            else if (isTextType(type) && !item.flag(PROP_IS_MASK) && !item.attribute(PROP_TEXT).isEmpty())
                item.setAttribute(PROP_TEXT, type == STR_BODY ? u"Costs fell for the third year running"_s : u"Our communication"_s);
        }
        diagram->updateText(metadata);
        finish();
        return flaws(room);
    }

    // Returns one message for each flaw, so an empty list means that none was found. The room is
    // given in the coordinates around the layout, whose matrix maps each box into them before the
    // comparison.
    QStringList flaws(const QRectF& room) const
    {
        constexpr double leading = 3; // above and below the letters
        QStringList found;
        QMap<QString, QRectF> taken;
        std::optional<double> scaleOfDigits;
        for (const Ref<Control>& each : diagram->elements()) {
            const Xml item = each->data();
            // The first number is compared with itself and so passes, then sets the scale that
            // those after it must match exactly.
            if (const auto* number = as<NumberText>(each.get()); number && number->scaleOfClips() != scaleOfDigits.value_or(number->scaleOfClips()))
                found.append(each->groupName + u" is not as large as others"_s);
            else if (number)
                scaleOfDigits = number->scaleOfClips();
            if (!each->hasPlace)
                found.append(each->groupName + u" has no place"_s);
            const auto* text = as<TextHolder>(each.get());
            const bool isSegment = diagram->diagramSubType() == STR_SEGMENT || item.attribute(PROP_NAME).startsWith(u"Pyramid"_s);
            // Measures a holder only if its box says where it is seen. Segments and pyramid parts
            // don't fill their box, and a turned holder reaches beyond its own.
            const bool fillsItsBox = isSingleHolder(item) && item.attribute(PROP_TYPE) != STR_CUSTOMHOLDER && !isSegment && each->rotation() == 0;
            if (!each->isVisible() || (!text && !fillsItsBox))
                continue;
            // Leaves out the space above and below: letters with a box 20 high count as 14.
            const QRectF box = text ? lettersOf(*text).adjusted(0, leading, 0, -leading) : shownBox(*each);
            if (!room.contains(diagram->layout()->matrix().mapRect(box)))
                found.append(each->groupName + u" lies outside"_s);
            if (text && isCutOrBroken(*text))
                found.append(each->groupName + u" is cut or broken"_s);
            // Probes a text at three points halfway down its box: one that is 100 wide and begins
            // at 40 is tried at 50, 90 and 130. What is hit there must be the text or something
            // within it.
            for (const double part : { 0.1, 0.5, 0.9 }) {
                const InteractiveObject* reached = diagram->layout()->objectAt(box.topLeft() + QPointF(box.width() * part, box.height() / 2));
                if (text && !(reached && reached->isWithin(text)))
                    found.append(each->groupName + u" lies under something"_s);
            }
            // Only items directly under the metadata take part in the search for collisions, as a
            // nested one may well lie on the item that contains it.
            if (item.parent() == diagram->xmlMetadata())
                taken[each->groupName] = box;
        }
        // Holders may overlap each other, but a text may meet neither a holder nor another text.
        // Two texts that collide are reported from both sides.
        for (const QString& text : taken.keys().filter(u"text::"_s)) {
            for (const auto& [other, box] : taken.asKeyValueRange()) {
                if (other != text && box.intersects(taken[text]))
                    found.append(text + u" collides with "_s + other);
            }
        }
        return found;
    }
};

// Layouts place an element one way while they draw, and another way after an edit.
TEST_F(Designs, AnEditThatChangesNothingMovesNothing)
{
    for (const Category& category : categories()) {
        for (const Xml& menuItem : (model().*category.menu).standard.descendants(u"item"_s)) {
            // These need the organisation's store, which a test further down sets up.
            if (menuItem.flag(PROP_HAS_CORPORATE_ASSET))
                continue;
            SCOPED_TRACE(qPrintable(menuItem.attribute(PROP_NAME)));
            // Set anew for each design, so that the one before it has no influence.
            diagram->setWidth(800);
            diagram->setHeight(400);
            draw(freshData(menuItem, category.name));
            finish();
            ASSERT_TRUE(diagram->isDrawn());
            // Each edit below is compared with this first drawing and not with the edit before it,
            // so small shifts that add up are found too.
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
            // Here the theme follows at once, without finish() in between, so it comes while the
            // second drawing may still be under way.
            diagram->reset();
            diagram->applyTheme();
            EXPECT_EQ(movedSince(drawn), QStringList()) << "by a theme that came meanwhile";
        }
    }
}

// In the box that a slide's title and subtitle leave (a unique style has the whole slide), and the fonts of the default theme.
TEST_F(Designs, NothingCollidesAndNoTextIsCutWithAnyCountOfNodes)
{
    constexpr double margin = 20; // that the slide has to spare
    diagram->xmlFontStyle = readResourceXml(u"themes.xml"_s).elements().first().child(u"textProperties"_s);
    for (const Category& category : categories()) {
        for (const Xml& menuItem : (model().*category.menu).standard.descendants(u"item"_s)) {
            // Designs with unique styles are measured in 1024 by 768, the others in the smaller
            // box.
            const QRectF box = menuItem.attribute(PROP_UNIQUE_STYLE_LIST).isEmpty() ? QRectF(0, 0, 921, 530) : QRectF(0, 0, 1024, 768);
            for (const QString& count : menuItem.attribute(PROP_SUPPORTED_NODES).split(u',', Qt::SkipEmptyParts)) {
                diagram->setWidth(box.width());
                diagram->setHeight(box.height());
                draw(freshData(menuItem, category.name, nodeCountOf(count)));
                finish();
                ASSERT_TRUE(diagram->isDrawn());
                // Makes sure that the count asked for was really drawn, as the flaws would
                // otherwise be those of another one.
                ASSERT_EQ(diagram->defaultNode(), count);
                EXPECT_EQ(flaws(box.adjusted(-margin, -margin, margin, margin)), QStringList())
                    << qPrintable(diagram->diagramName() + u", "_s + count);
                // Comes second because it replaces the texts in the drawing.
                EXPECT_EQ(flawsWhenLong(box.adjusted(-margin, -margin, margin, margin)), QStringList())
                    << qPrintable(diagram->diagramName() + u", "_s + count);
            }
        }
    }
    // Drawing must not have logged anything either, for any of the designs.
    EXPECT_EQ(logged, QStringList());
}

// In the box that a title beside it leaves on a slide of 4:3.
TEST_F(Designs, LongWordsCanBeReadBesideATitle)
{
    // 1.5 % of 768 is 11.52, rounded down.
    constexpr double smallest = 11.5; // 1.5 % of the slide's height
    diagram->xmlFontStyle = readResourceXml(u"themes.xml"_s).elements().first().child(u"textProperties"_s);
    for (const Xml& menuItem : model().xmlDiagramMenu.standard.descendants(u"item"_s)) {
        if (!menuItem.attribute(PROP_UNIQUE_STYLE_LIST).isEmpty()) // it is drawn for a whole slide
            continue;
        for (const int nodes : { 3, 5 }) {
            const Xml data = freshData(menuItem, STR_CATEGORY_DIAGRAMS, nodes);
            // Changes the data before it is drawn, so the long words take part in the first layout
            // and not in a later edit.
            for (Xml item : metadataOf(data).descendants(u"text"_s)) {
                if (item.attribute(PROP_TYPE) != STR_PLACEHOLDER_TEXT) // such as a year on its disc
                    item.setAttribute(PROP_TEXT, u"Our communication"_s);
            }
            diagram->setWidth(542);
            diagram->setHeight(614);
            draw(data);
            finish();
            for (const Ref<Control>& each : diagram->elements()) {
                if (const auto* text = as<TextHolder>(each.get()); text && text->isVisible() && text->textField()) {
                    // The font size is in the layout's own units; times the scale it is the size
                    // seen on the slide. A size of 20 at a scale of 0.5 gives 10 and fails.
                    EXPECT_GE(*text->textField()->format().size * diagram->layout()->scaleX(), smallest)
                        << qPrintable(diagram->diagramName() + u", "_s + diagram->defaultNode() + u", "_s + each->groupName);
                }
            }
        }
    }
}

TEST_F(Designs, AFurtherLetterShrinksNoOtherText)
{
    diagram->xmlFontStyle = readResourceXml(u"themes.xml"_s).elements().first().child(u"textProperties"_s);
    for (const Xml& menuItem : model().xmlDiagramMenu.standard.descendants(u"item"_s)) {
        diagram->setWidth(921);
        diagram->setHeight(530);
        draw(freshData(menuItem, STR_CATEGORY_DIAGRAMS, 3));
        finish();
        // Gives the size of the last title among the elements, or 0 for a design without titles,
        // which then passes the comparison below.
        const auto sizeOfTitles = [this] {
            double size = 0;
            for (const Ref<Control>& each : diagram->elements()) {
                if (const auto* text = as<TextHolder>(each.get()); text && text->type() == STR_TITLE)
                    size = *text->textField()->format().size;
            }
            return size;
        };
        const double before = sizeOfTitles();
        const Xml typed = diagram->xmlMetadata().copy();
        // Only the first title grows by a letter; a design without one is updated unchanged.
        if (Xml title = typed.descendantWith(PROP_TYPE, STR_TITLE))
            title.setAttribute(PROP_TEXT, title.attribute(PROP_TEXT) + u'!');
        diagram->updateText(typed, Diagram::Typed::Yes);
        // Leaves a tenth of tolerance: titles of 20 may shrink to 18 but no further.
        EXPECT_GE(sizeOfTitles(), 0.9 * before) << qPrintable(diagram->diagramName());
    }
}

TEST_F(Designs, AnEmptyNumberLeavesTheOthersTheirSize)
{
    const Xml data = freshData(xml(R"(<item name="Numbers3RDModel"/>)"), STR_NUMBERS, 3);
    // All three parts are emptied, since a prefix or suffix left over would still give the number
    // something to draw. The search goes by type and so finds the same first number each time.
    for (const QString& attribute : { PROP_PREFIX, PROP_TEXT, PROP_SUFFIX })
        metadataOf(data).descendantWith(PROP_TYPE, STR_NUMBER).setAttribute(attribute, QString());
    draw(data);
    finish();
    // The numbers share one scale, and the empty one must not pull it down to nothing.
    EXPECT_GT(as<NumberText>(element("nt2"))->scaleOfClips(), 0);
}

TEST_F(Designs, AWrittenShareFillsTheRingInItsPlace)
{
    // Stores texts for the second node alone, so the share must reach the ring of that node, ic2.
    // The ring takes the bare 30, while the "%" stays with the text.
    const Xml fresh = upgraded(xml(R"(<diagramData diagramName="Numbers6THModel" defaultNode="2 Nodes"><metadata>
        <text type="body" animateId="bt2" text="keep bees"/><text type="number" animateId="nt2" text="30" suffix="%"/></metadata></diagramData>)"));
    EXPECT_EQ(fresh.descendantWith(PROP_ANIMATE_ID, u"ic2"_s).attribute(u"data"_s), u"30"_s);
    EXPECT_EQ(fresh.descendantWith(PROP_ANIMATE_ID, u"bt2"_s).attribute(PROP_TEXT), u"keep bees"_s);
}

TEST_F(Designs, WhatOldDocumentsNameIsThere)
{
    QStringList oldNames = u"NetworkFlare3RD JoinHook2ND FlowTimelineVertical1ST NetworkRing1ST "
                           "StackGrid1ST Distribution1ST Relationship1ST List45TH"_s.split(u' ');
    for (const QString& team : u"1ST 2ND 3RD 4TH 5TH 6TH 7TH 8TH 9TH 10TH 11TH"_s.split(u' '))
        oldNames.append(u"Team"_s + team);
    // The lists leave out the ending "Model", which is added here. No category is given to the
    // lookup, so the name alone must be enough.
    for (const QString& name : std::as_const(oldNames))
        EXPECT_TRUE(DiagramUtils::getDiagramItemXml(LegacyNames::diagramOf(name + u"Model"_s), {})) << qPrintable(name);

    for (const QString& layout : u"2XColumnsLayout1 2XColumnsLayout 4XRowsLayout1 3XRowsAndColumnsLayout1 1NodeElement"_s.split(u' '))
        EXPECT_TRUE(model().xmlNodeLayout.standard.childWith(PROP_NAME, LegacyNames::nodeLayoutOf(layout))) << qPrintable(layout);

    // "Any other" stands for a name that nobody listed: it too must lead to a group that has a
    // design.
    const QString subCategories
        = u"Stack Icon,Flow Loop,Join Icon,Segment Shape,Network Icon,Distribution Funnel,Relationship Icon,List Text,Evolution,"
          "Quotes Icon,Numbers,Team Name,Hero Text,Cover Pages,Any other"_s;
    for (const QString& subCategory : subCategories.split(u',')) {
        // The group must contain at least one item, as a mere entry with the right name would give
        // a diagram nothing to draw.
        const auto hasDesign = [&](const Category& category) {
            return bool((model().*category.menu).standard.childWith(PROP_NAME, LegacyNames::groupOf(subCategory)).descendant(u"item"_s));
        };
        EXPECT_TRUE(std::ranges::any_of(categories(), hasDesign)) << qPrintable(subCategory);
    }
}

TEST_F(Designs, AnOrganisationsOwnComesFromItsStore)
{
    const AssetSource folder = folderSource(resourceRoot(), u"diagrams/corporate"_s);
    // Plays the organisation's store from a local folder. The handler refers to folder, which is
    // declared before the server and therefore outlives it.
    LocalServer server([&](const LocalServer::Request& request) {
        // Drops everything up to "/projectResources/" and then the first folder:
        // ".../projectResources/diagramResources/x/y.xml" becomes "x/y.xml". A file that isn't
        // there is answered with an empty body.
        const QString path = QString::fromUtf8(request.target).section(u"/projectResources/"_s, 1).section(u'/', 1, -1, QString::SectionSkipEmpty);
        return LocalServer::ok(folder(path).value_or(QByteArray()));
    });
    presentation::JQModel& host = presentation::JQModel::instance();
    host.strS3BaseUrl = server.address();
    host.strCorporateId = u"42"_s;
    // The path is built from the address and id, so both must be set before it is asked for.
    STR_CORPORATE_PATH.set(host.getCorporateAssetPath() + u"assets/projectResources/diagramResources/"_s);

    // Set before drawing, so that the diagram asks the store for its parts.
    diagram->hasCorporateAssets = true;
    draw(freshData(xml(R"(<item name="Waterworks1STModel" hasCorporateAssets="true"/>)"), STR_CATEGORY_DIAGRAMS));
    finish();

    ASSERT_TRUE(diagram->isDrawn());
    // This name and the colour below must come out of the files that the server hands out.
    EXPECT_EQ(item("icp4").attribute(PROP_NAME), u"Shield"_s);
    EXPECT_EQ(pixelIn("icp1", 0.1), 0xC2332Fu);
    EXPECT_TRUE(element("ic4")->isVisible()); // the icons are the engine's
    EXPECT_EQ(logged, QStringList());
}

} // namespace
} // namespace rillex::diagrams
