#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/host/file_dialog.h"
#include "runtime/xml/xml.h"

#include <optional>

namespace rillex {
class Form;
}

namespace rillex::suite {

// Who is signed in, and what the suite's server and its applications are like. The device's screens read the user here; all
// else belongs to the document suite.
class ManageModel : public EventDispatcher {
public:
    static ManageModel& instance();

    // The signed-in user
    const QString& strUserId() const { return _userId; }
    void setStrUserId(const QString& id); // an empty one is ignored: clearUser() takes the user away
    QString strUserName;
    QString strSessionId; // of the suite's server
    QString strCorporateId;
    void clearUser();

    // The password as the suite's sign-in takes it: encrypted for the holder of the key n, whose modulus and exponent are
    // hexadecimal. Nothing when these make no key.
    static std::optional<QString> encPass(
        const QString& n, const QString& password, const QString& userName, const QString& modulus, const QString& exponent);

    // The open document
    const QString& strDocId() const { return _docId; }
    void setStrDocId(const QString& id); // "null" counts as none
    const QString& strDocName() const { return _docName; }
    void setStrDocName(const QString& name); // up to the first "."
    bool boolServiceDoc = false; // it came from an outside service
    const QString& strExternalServiceName() const { return _externalServiceName; }
    void setStrExternalServiceName(const QString& name);
    Xml xmlDiscussion;
    bool boolCopyNew = false;

    // The server
    bool isNetStatus = false; // it can be reached
    QString serviceAddress; // as this installation names it, whatever the server calls itself
    QString appBaseURL; // of its commands, with a "/" at the end
    QString appStaticURL; // of its files, with a "/" at the end
    const QString& website() const { return _website; }
    void setWebsite(const QString& address); // this and the next ignore an empty text
    const QString& supportMail() const { return _supportMail; }
    void setSupportMail(const QString& address);
    QString partnerID;
    bool isJWManagedUser = false;
    bool boolThirdPartyLoginEnabled = false;
    struct Channel {
        QString channelId;
        QString channelURI;
    };
    QList<Channel> arrChannels;

    // The application: types and kinds of build are those of ManageConstants
    QString strAppType;
    QString appFileExtension() const;
    QString appVersionType;
    bool boolMacAppStoreVersion = false;
    QString getAppPath() const; // where its files lie; "" for those that it brings along
    QString getWidgetPath() const;

    // What it imports and exports
    QStringList arrPresentationImportTypes;
    QStringList arrPresentationExportTypes;
    QStringList arrSpreadSheetImportTypes;
    QStringList arrSpreadSheetExportTypes;
    QStringList arrWriterImportTypes;
    QStringList arrWriterExportTypes;
    QStringList arrMockupImportTypes { u"*.bmml"_s };
    QStringList arrMockupExportTypes { u"Portable Document Format:pdf"_s, u"Image:png"_s };
    QStringList arrPrototypeImportTypes { u"*.bmml"_s, u"*.nmp"_s };
    QStringList arrPrototypeExportTypes { u"Portable Document Format:pdf"_s, u"Image:png"_s };
    QStringList arrDiagramsImportTypes;
    QStringList arrDiagramsExportTypes;
    QStringList arrTavroImportTypes { u"*.pptx"_s };
    QStringList arrTavroExportTypes { u"*.pptx"_s, u"*.tavro"_s };
    QStringList arrStoryboardImportTypes;
    QStringList arrStoryboardExportTypes;
    struct DocType {
        QString label;
        QString data;
    };
    QList<DocType> arrSupportedDocTypes;
    QList<FileFilter> getSupportedImports() const; // by their descriptions
    std::optional<QString> getSupportedImportTypes() const; // separated by ","; nothing for an unknown application
    static QString getSupportedAssets(); // pictures
    static QList<FileFilter> getSupportedUserProfileAssets();

    bool boolPresentationEnabled = false;
    bool boolSpreadsheetEnabled = false;
    bool boolWriterEnabled = false;
    int intMaxUploadPresentationSize = 0; // KB, as all sizes here
    int intMaxUploadSpreadSheetSize = 0;
    int intMaxUploadWriterSize = 0;
    int intProfileImageSize = 0;
    int intUploadWaitTime = 0; // seconds that the server may take after the last byte

    // People. The events that these send, ShareConstants::EVENT_CONTACTS_LOADED and so on, come after a failure too.
    XmlList xmlContacts;
    void getAllContacts();
    void addShareContact(const QString& address);
    void deleteContacts(const QStringList& addresses);
    void getUserPendingNotes();
    int getUserPendingNotesDetails(const QString& type, const QString& docId = {}) const; // how many, of one document or of all
    QHash<QString, Ref<Record>> arrOnlineUsers; // { online, invitationPending }
    void updateUser(const QString& key, bool isOnline);
    QHash<QString, QString> arrChatHistory;
    void addToChatHistory(const QString& key, const QString& sender, const QString& text);
    void clear(); // the chat history and the open document
    Ref<List> acPermissionData;
    Ref<List> arrUserProfileImages;

    // Lists that come with the application
    Xml xmlProgressTips;
    Xml xmlShortcuts;
    Xml xmlActivities;
    void getProgressTips();
    void getShortcuts(); // sends ShortcutsConstants::EVENT_SHORTCUT_LOADED
    void getActivities();

    // Colours of the suite's panels
    struct Theme {
        quint32 headerColor = 0x363636;
        quint32 headerFontColor = 0xffffff;
        quint32 fontColor = 0xffffff;
        quint32 bgColor = 0x4c4c4c;
        quint32 borderColor = 0x363636;
        int borderThickness = 1;
        quint32 greyColor = 0xc6c6c6;
    };
    const Theme objTheme;

    // Only the model itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit ManageModel(const SingletonLock* lock);

private:
    using Answered = std::function<void(const Record& reply)>;
    void ask(const QString& command, const Form& variables, const Answered& answered);
    void loadList(const QString& name, Xml ManageModel::* list, const QString& loadedEvent = {});

    QString _userId;
    QString _docId;
    QString _docName;
    QString _externalServiceName = u"external service"_s;
    QString _website;
    QString _supportMail;
    Xml _pendingNotes;
};

} // namespace rillex::suite
