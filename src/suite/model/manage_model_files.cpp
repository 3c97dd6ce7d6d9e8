/*
 * Works out where the modules of the current application lie and which files it imports, from one
 * table searched by strAppType. The path methods join a row's folder or widget to appStaticURL.
 * The import methods follow the row's member pointer into the model's own lists, so they see a
 * changed list at the next call. The dashboard has no list of its own and gathers those of the
 * three office applications instead.
 */
#include "suite/constants/manage_constants.h"
#include "suite/model/manage_model.h"
#include "suite/model/string_utils.h"

// Where the applications of the suite lie, and what files they take.
namespace rillex::suite {

namespace {

struct Application {
    QString type;
    // A pointer to a member, not to a list: the table is static, while the lists belong to the
    // model on which a method is called. It is null for the dashboard, so that row must not be
    // followed.
    QStringList ManageModel::* imports = nullptr;
    QString files; // what people call them; no file dialog offers them without a name
    QString folder; // of its modules
    QString widget; // its smaller form
};

const Application* findApplication(const QString& type)
{
    using namespace ManageConstants;
    static const Application all[] {
        { APP_TYPE_DASHBOARD, nullptr, u""_s, u"dashboard"_s, u"dashboard"_s },
        { APP_TYPE_PRESENTATION, &ManageModel::arrPresentationImportTypes, u"Presentations"_s, u"presentation"_s,
            u"presentation/PresentationW.zip"_s },
        { APP_TYPE_EXCEL, &ManageModel::arrSpreadSheetImportTypes, u"Spreadsheets"_s, u"spreadsheet"_s, u"spreadsheet"_s },
        { APP_TYPE_WRITER, &ManageModel::arrWriterImportTypes, u"Documents"_s, u"writer"_s, u"writer/WriterW.zip"_s },
        { APP_TYPE_MOCKUP, &ManageModel::arrMockupImportTypes, u"Mockups"_s, u"nivramockup"_s, u"nivramockup/NivraMockupWidget.zip"_s },
        { APP_TYPE_PROTOTYPE, &ManageModel::arrPrototypeImportTypes, u"Prototypes"_s, u"nivramockup"_s, u"nivramockup/PrototypeWidget.zip"_s },
        { APP_TYPE_DIAGRAMS, &ManageModel::arrDiagramsImportTypes, u"Diagrams"_s, u"nivradiagram"_s, u"nivradiagram"_s },
        { APP_TYPE_TAVRO, &ManageModel::arrTavroImportTypes, u"Tavro"_s, u"tavro"_s, u""_s },
        { APP_TYPE_STORYBOARD, &ManageModel::arrStoryboardImportTypes, u""_s, u""_s, u""_s },
    };
    const auto found = std::find_if(std::begin(all), std::end(all), [&type](const Application& application) { return application.type == type; });
    // The row lies in a static table, so the pointer stays valid after the return. Callers must
    // expect null for an unknown type.
    return found == std::end(all) ? nullptr : found;
}

const QString officeTypes[] { ManageConstants::APP_TYPE_PRESENTATION, ManageConstants::APP_TYPE_EXCEL, ManageConstants::APP_TYPE_WRITER };
const QString pictures = u"*.jpg,*.png,*.gif,*.jpeg"_s;

FileFilter filterOf(const QString& description, const QString& patterns)
{
    // The lists are joined with ",", but the pattern of a filter is separated by ";":
    // "*.bmml,*.nmp" becomes "*.bmml;*.nmp".
    return { description, StringUtils::replaceAll(patterns, u","_s, u";"_s) };
}

QString pathBelow(const QString& address, const QString& name)
{
    // The address has to end with "/": "base/" and "writer" give "base/flex/writer". Without a
    // name the address comes back as it is.
    return name.isEmpty() ? address : address + u"flex/"_s + name;
}

} // namespace

QString ManageModel::appFileExtension() const
{
    // The three office types get an "l" at the end; another type is its own extension, even one
    // that the table does not know.
    return std::find(std::begin(officeTypes), std::end(officeTypes), strAppType) == std::end(officeTypes) ? strAppType : strAppType + u'l';
}

QString ManageModel::getAppPath() const
{
    if (appVersionType == ManageConstants::APP_VERSION_AIR)
        return {};
    const Application* application = findApplication(strAppType);
    return pathBelow(appStaticURL, application ? application->folder : QString());
}

QString ManageModel::getWidgetPath() const
{
    const Application* application = findApplication(strAppType);
    return pathBelow(appStaticURL, application ? application->widget : QString());
}

std::optional<QString> ManageModel::getSupportedImportTypes() const
{
    // This has to come before the lookup below, which would find the dashboard's row and follow
    // its null list.
    if (strAppType == ManageConstants::APP_TYPE_DASHBOARD)
        return arrPresentationImportTypes.join(u',') + u',' + arrSpreadSheetImportTypes.join(u',') + u',' + arrWriterImportTypes.join(u',');
    const Application* application = findApplication(strAppType);
    return application ? std::optional((this->*application->imports).join(u',')) : std::nullopt;
}

QList<FileFilter> ManageModel::getSupportedImports() const
{
    const bool isDashboard = strAppType == ManageConstants::APP_TYPE_DASHBOARD;
    QList<FileFilter> filters;
    const auto add = [&](const QString& type) {
        const Application* application = findApplication(type);
        // A row without a name for its files yields no filter, so a storyboard gets an empty list,
        // as does an unknown type.
        if (!application || application->files.isEmpty())
            return;
        const QString patterns = (this->*application->imports).join(u',');
        filters.append(filterOf(application->files + u" ("_s + patterns + u')', patterns));
    };
    if (isDashboard) {
        std::for_each(std::begin(officeTypes), std::end(officeTypes), add);
        // The value is there without a check, because for the dashboard getSupportedImportTypes()
        // returns a text in its first branch.
        filters.append(filterOf(u"All office documents"_s, *getSupportedImportTypes()));
    } else {
        add(strAppType);
    }
    // Sorting by description puts "All office documents" before "Documents", "Presentations" and
    // "Spreadsheets", although it was appended last.
    std::sort(filters.begin(), filters.end(), [](const FileFilter& a, const FileFilter& b) { return a.description < b.description; });
    return filters;
}

QString ManageModel::getSupportedAssets()
{
    return pictures;
}

QList<FileFilter> ManageModel::getSupportedUserProfileAssets()
{
    return { filterOf(u"Images ("_s + pictures + u" )"_s, pictures) };
}

} // namespace rillex::suite
