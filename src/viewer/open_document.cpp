/*
 * Opens a document from its store, makes itself the host that the engine asks, and writes the
 * document back. load() fills the engine's shared model, prepares the engines and starts loading
 * fonts and the mood; Complete is dispatched once the join is done. While the document is open,
 * faults are told to its author with their place in it. save() puts the content together from
 * _written and the theme without the mood, and the destructor clears the shared model unless a
 * later document holds it.
 */
#include "viewer/open_document.h"

#include "custom/model/editor_model.h"
#include "presentation/document/data_helper.h"
#include "presentation/document/slide_nodes.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/moods/doc_moods.h"
#include "presentation/moods/moods_controller.h"
#include "presentation/slide/attribute_names.h"
#include "presentation/themes/font_loader.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/asset/resource_set.h"
#include "runtime/host/heap.h"
#include "runtime/object/log.h"
#include "runtime/paint/image_cache.h"
#include "runtime/storage/scratch_folder.h"
#include "runtime/xml/author_log.h"
#include "runtime/xml/document_parts.h"
#include "ui/model/vx_elements_model.h"
#include "viewer/editing/editor.h"
#include "viewer/engines.h"

namespace rillex::viewer {

using namespace presentation;

// An empty path means that the store has no folder of its own. The destructor makes the same test,
// so it removes a claimed scratch folder and leaves a store's own storage alone.
static Folder storageFor(const DocumentStore& store)
{
    return store.storage().path().isEmpty() ? claimScratchFolder(Storage::current().application.folder(u"viewer"_s)) : store.storage();
}

static void refuseEndless(const Xml& content, const QString& name)
{
    if (!Budget(Charge::DocumentSlides).spend(content.childCount()))
        throw Error(u"%1: there are more than %2 slides"_s.arg(name).arg(Budget::most(Charge::DocumentSlides)));
}

// A save that can't be opened again would lose the document.
static void refuseWhatCouldNotBeOpened(const DocumentParts& parts, const QString& name)
{
    refuseEndless(parts.content, name);
    // Content and manifest share one budget, as they do when PackageStore parses them, so two that
    // would fit singly can still be refused together.
    if (!Budget(Charge::DocumentParts).spend(countParts(parts.content) + countParts(parts.manifest)))
        throw Error(u"%1: it holds more than can be opened again"_s.arg(name));
}

Ref<OpenDocument> OpenDocument::open(const Ref<DocumentStore>& store)
{
    // Loading stays out of the constructor: if load() throws, the object is already complete, so
    // its destructor runs and gives back what was claimed.
    const auto document = make<OpenDocument>(store);
    document->load();
    return document;
}

OpenDocument::OpenDocument(const Ref<DocumentStore>& store)
    : _store(store), _storage(storageFor(*store)), _controller(make<AppController>(make<AppModel>()))
{
}

OpenDocument::~OpenDocument()
{
    // The views go first, because the release below keeps pictures whose pixels a view still
    // shares.
    for (const Ref<Slide>& slide : slides() + appModel()->highlightSlides())
        slide->forcedClear();
    if (JQModel& model = JQModel::instance(); !model.hasMain()) { // else a later document has taken its place
        model.clear();
        Budget::setFileSize(0);
        releaseEnginePictures({});
        trimPreparedImages();
        trimHeap();
    }
    if (_store->storage().path().isEmpty())
        _storage.remove();
}

void OpenDocument::load()
{
    // The engine's model isn't touched before model.clear(), so a store that throws, or too many
    // slides, leave it as it was.
    const DocumentParts parts = _store->open(working());
    Budget::setFileSize(parts.fileSize);
    refuseEndless(parts.content, name());
    JQModel& model = JQModel::instance();
    model.clear();
    model.setMain(this);
    model.getNetStatus = [] { return false; }; // the store has brought all files, so no server is asked for one
    model.setXmlDocContent(parts.content);
    model.moodsController = make<MoodsController>();
    setAuthorLog({ this, &OpenDocument::logForAuthor }, { this, &OpenDocument::logWhereNamed }, { this, &OpenDocument::logInSight });
    custom::EditorModel::instance().appResourceURL = working().path() + u'/'; // a magnifier looks there before any element is drawn

    // Parts are taken from the join between begin() and close(): by the engines here, then by the
    // fonts and the mood.
    _loading.begin({ this, [this] { dispatch(Event::Complete); } });
    prepareEngines(parts.content, _loading);
    _controller->addManifestXML(parts.manifest);
    _controller->addDocumentXML(parts.content);
    tellOfUnknownAttributes(parts.content);
    for (const Xml& node : parts.content.elements()) {
        if (!SlideNodes::holdsSlides(node))
            tellAuthorOfReplacement(node, u"there is no element <%1>"_s.arg(node.localName()), {});
    }
    appModel()->docName = name();
    appModel()->totalSlides = _controller->getSlideCount();

    // Needs prepareEngines() to have run, since that sets strDefaultTheme and the themes.
    const QString themeName = parts.content.attribute(Constants::STR_ATTRIBUTE_THEME, model.strDefaultTheme);
    appModel()->themeName = themeName;
    const Xml theme = ThemeUtils::getCurrentDocThemeData(themeName);
    // A name that is in no list can still give a theme, which is then a replacement; the author is
    // told its id.
    if (theme && !ThemeUtils::getListedTheme(themeName))
        tellAuthorOfReplacement(xml(), u"there is no theme \"%1\""_s.arg(themeName), theme.attribute(Constants::STR_ATTRIBUTE_ID));
    ui::VXElementsModel::instance().setXmlCurrentTheme(theme);
    for (const Ref<Slide>& slide : slides() + appModel()->highlightSlides())
        slide->applyTheme(); // only their bands, once they are drawn: the slides stay as they were saved

    QStringList fonts = FontLoader::fontsNamedIn(theme) + FontLoader::fontsNamedIn(parts.content);
    fonts.removeDuplicates();
    FontLoader::instance().loadFonts(fonts, _loading.part());
    resumeMood();
    _loading.close();
}

// Views draw often, but an author needs to read it once.
void OpenDocument::logForAuthor(const Xml& written, const QString& line)
{
    if (_faults.isExceeded())
        return;
    const QString place = SlideNodes::placeOf(xml(), written);
    const QString placed = place + u": "_s + line.simplified();
    if (place.isEmpty() || _told.contains(placed))
        return;
    _told.insert(placed);
    // The line that overruns the budget gives way to the closing notice. After that isExceeded()
    // ends the method at its top, so the notice comes once.
    log(_faults.spend(1) ? placed : u"The document has more faults than are told here"_s);
}

// Loaders know a file by its whole path, an author by the end of it, and an icon by its bare name.
void OpenDocument::logWhereNamed(const QString& file, const QString& line)
{
    // For a file ending in /images/a.png, both "images/a.png" and "/images/a.png" match, but
    // "ges/a.png" doesn't, because a slash has to come before it. A bare "star" matches a file
    // ending in /icons/fxg/star.xml.
    const auto names = [&file](const XmlAttribute& attribute) {
        const QString written = attribute.value.startsWith(u'/') ? attribute.value.mid(1) : attribute.value;
        return !written.isEmpty() && (file == written || file.endsWith(u'/' + written) || file.endsWith(u"/icons/fxg/%1.xml"_s.arg(written)));
    };
    // Each search walks the whole document, so the elements are counted over all calls. Once they
    // exceed the budget the search is left out, and the fault is told for the current slide
    // instead.
    const XmlList elements = _searched.isExceeded() ? XmlList() : xml().descendants();
    _searched.spend(elements.size());
    bool isNamed = false;
    for (const Xml& element : elements) {
        if (std::ranges::any_of(element.attributes(), names)) {
            isNamed = true;
            logForAuthor(element, line);
        }
    }
    if (isNamed)
        return;
    if (_searched.isExceeded())
        logInSight(line);
    else
        log(line);
}

void OpenDocument::logInSight(const QString& line)
{
    if (const Ref<Slide> slide = slides().value(appModel()->currentSlide()))
        logForAuthor(slide->data(), line);
}

// A document keeps only the name of its mood.
void OpenDocument::resumeMood()
{
    const QString name = xml().attribute(Constants::STR_ATTRIBUTE_MOODS_NAME);
    const Xml mood = name.isEmpty() ? Xml() : readResourceXml(u"moods/%1.xml"_s.arg(name.toLower()));
    if (!mood)
        return;
    // Listen before the mood is applied, or its event could pass unheard and the join would go on
    // waiting. A document without a mood, or with one that has no resource, has returned above and
    // takes no part.
    MoodsController::current()->addEventListener(DocMoods::MoodsChanged, _loading.part<Event&>());
    MoodsController::current()->applyMoods(mood, MoodsController::Retheme::No);
}

// A mood shows the slides in a theme of its own.
Xml OpenDocument::contentToSave() const
{
    const MoodsController* moods = MoodsController::current();
    const Xml content = _written.restoredIn(xml(), moods ? moods->getDocMoodsModel() : nullptr);
    const QString theme = moods ? moods->themeWithoutMood() : QString();
    if (theme.isEmpty() || !content.hasAttribute(Constants::STR_ATTRIBUTE_MOODS_NAME))
        return content;
    // restoredIn() gives back the open document itself when nothing is kept, so the theme has to
    // be set on a copy.
    Xml own = content.copy();
    own.setAttribute(Constants::STR_ATTRIBUTE_THEME, theme);
    return own;
}

void OpenDocument::save()
{
    const Xml content = contentToSave();
    refuseWhatCouldNotBeOpened({ content, _controller->xmlManiFest }, name());
    if (!_controller->xmlManiFest) // no picture has been added, or there would be one
        return _store->save({ content }, {});
    DataHelper& helper = DataHelper::instance();
    auto pictures = helper.processManifestData(DataHelper::ClearMarks::No).value_or(QList<ImageRecord>());
    for (ImageRecord& picture : pictures)
        picture.bytes = JQModel::instance().getSroredImage(picture.fileName)->baImage; // else a JPEG would swell, and a GIF stand still
    // The first pass left the marks in place, so this copy still has them. It goes back into the
    // controller if the store throws, and the next save finds the same pictures to write.
    const Xml marked = _controller->xmlManiFest.copy();
    helper.processManifestData();
    try {
        _store->save({ content, _controller->xmlManiFest }, pictures);
    } catch (const Error&) {
        _controller->addManifestXML(marked); // the pictures are still to be written
        throw;
    }
}

// Those that no view shows, and that can be read again.
void OpenDocument::releaseUnusedPictures()
{
    JQModel::instance().arrAllImages.removeIf(
        [this](const auto& stored) { return stored.value()->bmpd.isDetached() && working().has(stored.key()); });
    XmlList inUse;
    for (const Ref<Slide>& slide : slides() + appModel()->highlightSlides()) {
        // A slide that is still being drawn may need a picture that no view shares yet, so it
        // counts as in use.
        if (slide->isDrawn() || slide->isDrawing())
            inUse.append(slide->data());
    }
    releaseEnginePictures(inUse);
    trimPreparedImages();
}

void OpenDocument::setEditor(Editor* editor)
{
    _editor = editor;
    _written.keep(xml());
}

void OpenDocument::changeSlideTextProperty(const QString& value, const QString& nodeName, const QString& attribute, const QString& slideId)
{
    // The document is changed first, so that the view, if there is one, draws with the new value.
    _controller->getSlideById(slideId).child(nodeName).setAttribute(attribute, value);
    if (Slide* slide = _controller->getSlideVOById(slideId))
        slide->drawTextBackgrund();
}

QString OpenDocument::getActiveView() const
{
    return _editor ? u"editorView"_s : u"presentationView"_s;
}

HostEditor* OpenDocument::editorInstance() const
{
    return _editor.get();
}

HostEditorView* OpenDocument::editorView() const
{
    return _editor.get();
}

void OpenDocument::storeOperation(const Ref<Object>& operation)
{
    if (_editor)
        _editor->storeOperation(operation);
}

} // namespace rillex::viewer
