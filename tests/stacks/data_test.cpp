/*
 * Follows stack data from a design to what is shown. The first tests fill a design with picture
 * paths and carry content over into another design, checking that the source data stays as it was.
 * The others cover where designs and libraries come from: first the callback of the host, then an
 * address whose archive counts only with a valid signature. The models are shared instances, so
 * what a test sets on them is seen by the loaders it creates.
 */
#include "local_server.h"
#include "publisher.h"
#include "runtime/storage/zip_archive.h"
#include "stacks/data/stack_change.h"
#include "stacks/stack_fixture.h"

namespace rillex::stacks {

using StackData = StackFixture;

// A missing attribute shows as a dash and an empty one as nothing, so "a," means two entries of
// which the second is empty.
static QString valuesOf(const Xml& node, const EntryList& list, const QString& attribute)
{
    QStringList values;
    for (const Xml& entry : entriesOf(node, list))
        values.append(entry.attribute(attribute, u"-"_s));
    return values.join(u',');
}

TEST_F(StackData, PathsFillTheEntriesAndAddMoreUpToTen)
{
    ImageStackModel& model = ImageStackModel::instance();
    const Xml design = dataOf(u"ImageStack1"_s, 0);
    model.designs.insert(u"ImageStack1"_s, design);
    const Xml node = model.getDefaultImageStackData(design, { u"a"_s });
    EXPECT_EQ(valuesOf(node, pictureList, PROP_IMAGE_PATH), u"a,"_s);

    for (Xml entry : entriesOf(node, pictureList))
        entry.setAttribute(u"imageClip"_s, u"1,2,3,3"_s);
    model.getUpdatedImageStackData(node, { u"a"_s, u"b"_s });
    // The clip has commas of its own: this is the value 1,2,3,3 for the first picture and a
    // missing one for the second.
    EXPECT_EQ(valuesOf(node, pictureList, u"imageClip"_s), u"1,2,3,3,-"_s) << "a crop goes with its picture";

    // Of the twelve paths only the first ten are taken, b to k, and there are ten captions to go
    // with them.
    model.getUpdatedImageStackData(node, u"b c d e f g h i j k l m"_s.split(u' '));
    EXPECT_EQ(valuesOf(node, pictureList, PROP_IMAGE_PATH), u"b,c,d,e,f,g,h,i,j,k"_s);
    EXPECT_EQ(entriesOf(node, textList).size(), 10);
    // Filling must work on a copy, since the design itself serves as the pattern for later stacks.
    EXPECT_TRUE(entriesOf(design, pictureList).isEmpty());
}

TEST_F(StackData, AMoodCarriesTheContentAndNothingElse)
{
    const Xml node = parseXml(uR"(<textstackData textStackName="Own" width="800"><metadata><swf path="Own.swf"><textData>
        <t text="a" fontSize="9" caroselText="x,y"/><t text="b"/><t text="c"/></textData></swf></metadata></textstackData>)"_s);
    const QString stored = node.toString();
    const Xml shown = getMoodsStackData(node, dataOf(u"TextStack1"_s, 0), StackFamily::texts());
    EXPECT_EQ(node.toString(), stored);
    EXPECT_EQ(shown.attribute(PROP_TEXTSTACK_NAME), u"TextStack1"_s);
    EXPECT_EQ(shown.attribute(PROP_W), u"800"_s);
    EXPECT_EQ(contentOf(shown).attribute(u"path"_s), u"TextStack1.swf"_s);
    EXPECT_EQ(valuesOf(shown, textList, PROP_TEXT), u"a,b,c"_s);
    // The first value is "x,y"; the other two entries have the attribute but leave it empty, as no
    // dash appears.
    EXPECT_EQ(valuesOf(shown, textList, PROP_CAROSEL_TEXT), u"x,y,,"_s);
    // The size 9 given in the source is not carried over; all three entries have the 46 of the new
    // design.
    EXPECT_EQ(valuesOf(shown, textList, u"fontSize"_s), u"46,46,46"_s);
    EXPECT_EQ(entriesOf(shown, numberList).size(), 3);
}

TEST_F(StackData, AMoodAddsNeitherPicturesNorCaptions)
{
    // One picture with one caption, then three pictures without captions. An entry added by the
    // change of design would show as an extra comma or dash.
    for (const auto& [pictures, captions] : { std::pair(u"a"_s, u"b"_s), { u"a,b,c"_s, {} } }) {
        const Xml node = dataOf(u"ImageStack1"_s, 0);
        for (const QString& path : pictures.split(u','))
            addEntry(node, node, pictureList).setAttribute(PROP_IMAGE_PATH, path);
        for (const QString& text : captions.split(u',', Qt::SkipEmptyParts))
            addEntry(node, node, textList).setAttribute(PROP_TEXT, text);
        const Xml shown = getMoodsStackData(node, dataOf(u"ImageStack3"_s, 0), StackFamily::images());
        EXPECT_EQ(valuesOf(shown, pictureList, PROP_IMAGE_PATH), pictures);
        EXPECT_EQ(valuesOf(shown, textList, PROP_TEXT), captions);
    }
}

TEST_F(StackData, TheHostsExportComesBeforeAnyFile)
{
    QStringList asked;
    TextStackModel::instance().fnGetExportAssets = [&](const QString& key, const QString& kind) {
        asked.append(key + u' ' + kind);
        // Answers for the design only. The empty value for the movie means that the host has
        // nothing to offer.
        return key.endsWith(u"Own.xml") ? Value(parseXml(u"<own/>"_s)) : Value();
    };
    StackAssetsLoader loader(TextStackModel::instance());
    Xml design;
    for (int request = 0; request < 2; ++request) {
        loader.initLoadStackData(u"Own"_s, Assets::Standard, [&](const Xml& loaded) { design = loaded; });
        loader.initLoadSWF(u"TextStack1.swf"_s, Assets::Standard, {});
    }
    EXPECT_EQ(design.name(), u"own"_s);
    // Each asset is requested twice but asked for once, so the answer is remembered, whether the
    // host had the asset or not.
    EXPECT_EQ(asked, (QStringList { u"/textStackResources/xml/Own.xml xml"_s, u"/textStackResources/TextStack1.swf swf"_s }));
    headless.settle();
}

TEST_F(StackData, ALibraryFromAnAddressNeedsThePublishersSignature)
{
    const Publisher publisher;
    const QByteArray archive = zipped({ { u"library.xml"_s, "<library><clip name='Own'/></library>" } });
    // No signature at all, one made for other content, and one that fits the archive. Only the
    // last may be accepted.
    const std::pair<QByteArray, bool> cases[] { { {}, false }, { publisher.sign("another"), false }, { publisher.sign(archive), true } };
    for (const auto& [signature, isTaken] : cases) {
        const LocalServer server([&, signature](const LocalServer::Request& request) {
            const QByteArray file = request.target == "/Own.zip" ? archive : request.target == "/Own.zip.sig" ? signature : QByteArray();
            // An empty signature is answered like a file that does not exist.
            return file.isEmpty() ? LocalServer::answer("404 Not Found", {}) : LocalServer::ok(file);
        });
        ImageStackModel::instance().STR_CORPORATE_PATH.set(server.address());
        std::optional<bool> hasClip;
        StackAssetsLoader(ImageStackModel::instance()).initLoadSWF(u"Own.swf"_s, Assets::Corporate, [&](const Ref<ArtworkLibrary>& library) {
            hasClip = library && library->createRoot();
        });
        // Loading must finish within the loop, while the server and hasClip still exist.
        headless.settle();
        // The optional is empty until the callback runs, and an empty optional does not equal
        // false, so a refused library must still be reported to the caller.
        EXPECT_EQ(hasClip, isTaken);
    }
}

} // namespace rillex::stacks
