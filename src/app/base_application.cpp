/*
 * Brings the application up. The constructor only waits for ApplicationComplete; initApp then runs
 * the steps of the start, and their order matters: the scale factor must be chosen before the
 * styles take it over, and the children must exist, because most steps write into _main. The
 * folders and the web controller are handed to _main before the listener for invocations is set,
 * since an invocation is what starts the screens. The splash picture stands apart from all this
 * and is drawn in the constructor of Rillex from the screen's size.
 */
#include "app/base_application.h"

#include "app/device_service.h"
#include "app/scale_factor.h"
#include "app/screens/common/looks/spinner_skins.h"
#include "app/top_level_application.h"
#include "app/vx_mobile_preloader.h"
#include "custom/model/editor_model.h"
#include "custom/model/editor_style_model.h"
#include "presentation/model/jq_model.h"
#include "presentation/themes/jq_utils.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/component/focus_manager.h"
#include "runtime/component/style_manager.h"
#include "runtime/display/device.h"
#include "runtime/host/invocations.h"
#include "runtime/storage/storage.h"
#include "suite/store/air_web_controller.h"
#include "ui/model/vx_elements_model.h"
#include "ui/ui_classes.h"
#include "ui/utils/vx.h"

#include <QRegularExpression>

namespace rillex::app {

using custom::EditorModel;
using presentation::JQModel;
using presentation::JQUtils;
using suite::AIRWebConstants::STR_EXTERNAL_IMPORT_FILENAME;

BaseApplication::BaseApplication() : _webController(make<suite::AIRWebController>())
{
    addEventListener(ApplicationComplete, { this, &BaseApplication::initApp });
}

BaseApplication::~BaseApplication() = default;

void BaseApplication::createChildren()
{
    ApplicationShell::createChildren();
    _main = addChild(make<TopLevelApplication>());
}

void BaseApplication::updateDisplayList(double width, double height)
{
    ApplicationShell::updateDisplayList(width, height);
    // Needs createChildren to have run, since _main is null until then.
    _main->setWidth(width);
    _main->setHeight(height);
}

// --- The start

void BaseApplication::initApp()
{
    // This throws when there is no usable address, and as the first step it does so before a
    // folder is created or a style is set.
    JQModel::instance().strBaseURL = deviceServiceAddress();
    updateOS();
    applyStyles();
    setUpSuite();
    _main->setAppStage(this);
    pressButtonsByKey(*stage());
    invocations::setListener({ this, &BaseApplication::onInvoke }); // the first one has been waiting
}

void BaseApplication::updateOS()
{
    scaleFactor = scaleFactorFor(Device::current());
    // The folders go straight into _main and the controller, so this too can only run once the
    // children are there.
    chooseFolders();
}

// The toolkit builds its named styles at scale 1; its views scale what they take from them.
void BaseApplication::applyStyles()
{
    ui::declareClasses();
    ui::VXElementsModel& elements = ui::VXElementsModel::instance();
    elements.init(StyleManager::instance(), JQModel::instance().xmlUIStyleSheet);
    installSpinnerSkins();

    EditorModel& toolkit = EditorModel::instance();
    toolkit.fnGetColor = &JQUtils::getColor;
    toolkit.fnGetTextStyle = [](const QString& name, bool variant) { return JQUtils::getTextStyle(name, variant); };
    toolkit.fnGetLabel = &ui::VX::gtLbl;
    toolkit.fnGetToolTip = &ui::VX::gtTlp;
    toolkit.isMac = false;
    custom::EditorStyleModel::instance().applyOrvaneStyles(elements.applicationScaleRatio());

    // The real factor goes in only after the named styles are built. Set any earlier,
    // applicationScaleRatio() above would pass it on to them, and the views would enlarge them
    // again: with a factor of 1.5, a size of 14 would come out as 31.5 and not as 21.
    toolkit.setAppScaleFactor(scaleFactor);
    elements.setApplicationScaleRatio(scaleFactor);
}

void BaseApplication::chooseFolders()
{
    const Storage& storage = Storage::current();
    const bool isIOS = Device::current().system.contains(QRegularExpression(u"(?i)ipad|iphone"_s));
    const Folder documents = isIOS ? storage.documents : storage.documents.folder(u"Orvane"_s);
    const Folder own = isIOS ? storage.user.folder(u"Library/PrivateDocument"_s) : storage.application;
    // Both folders are created before _main and the controller learn of them.
    documents.create();
    own.create();
    _main->docsStorageDirectory = documents;
    _main->setAppStorageDirectory(own);
    _webController->appStorageDirectory = own;
}

void BaseApplication::setUpSuite()
{
    _webController->handleThirdpartyReloginOutSide = true;
    _webController->skipLoginCheck = true;
    _webController->setDocumentFile(u"content.xml"_s, {});
    _webController->setDocumentFile(u"manifest.xml"_s, u"META-INF/"_s);
    _webController->setDocumentFile(STR_EXTERNAL_IMPORT_FILENAME + u".pptx"_s, {});
    _webController->setImportLocalType(u"*.pptx"_s);
    // This one lies under storage.application on each device, also on iOS, where chooseFolders
    // puts the application's own folder under storage.user.
    _webController->setTemporaryFolder(Storage::current().application.folder(u"nivraTemp"_s));
    _webController->setAppStage(this);
    _main->airWebController = _webController;
}

void BaseApplication::onInvoke()
{
    _main->initApplication();
}

// --- The splash screen

// As large as the screen, so that the icon stays where the preloader shows it.
static Ref<DisplayObject> splashPicture(QSizeF screen)
{
    const auto picture = make<Sprite>();
    picture->graphics().beginFill(VXMobilePreloader::backgroundColor);
    picture->graphics().drawRect(0, 0, screen.width(), screen.height());
    picture->graphics().endFill();
    DisplayObject* icon = picture->addChild(artwork::create(u"mobilePreloaderIcon"_s));
    // The icon is centred and set on whole pixels: one that is 200 wide lands at 440 on a screen
    // 1080 wide.
    icon->move(toInteger((screen.width() - icon->width()) / 2), toInteger((screen.height() - icon->height()) / 2));
    return picture;
}

Rillex::Rillex(QSize screen)
{
    splash = { .picture = splashPicture(screen), .scaleMode = u"letterbox"_s, .minimumDisplayTime = 500 };
}

} // namespace rillex::app
