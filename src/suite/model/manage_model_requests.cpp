/*
 * Fetches notes, contacts and lists into the model, sends changes of shared users to the server,
 * and records who is online and what was said. Server commands go through ask(), which hands the
 * reply to a callback; the application's own XML files go through loadList(). Fetched data is
 * stored before its event is dispatched, so listeners can read it from the model, and a failed
 * request leaves the earlier data in place. appBaseURL must be set before a command, and the
 * application's type and static address before a list.
 */
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/constants/share_constants.h"
#include "suite/constants/shortcuts_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/data_controller.h"
#include "suite/requests/time_stamp.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/xml_loader.h"

// What the model asks the server and the application's own files, and who else is there.
namespace rillex::suite {

static Record& answerOf(Event& event)
{
    // The cast is unchecked: this may be called just for events that are a UIEvent with a Record
    // as data, as those of the two loaders here are taken to be.
    return *static_cast<UIEvent&>(event).data.as<Record>();
}

static QString withTime(const QString& command)
{
    // A new time stamp makes a new address, so a cache that goes by the address has no old answer
    // for it. The command must not have a "?" of its own.
    return command + u"?v="_s + toText(TimeStamp::getTimeStamp());
}

void ManageModel::ask(const QString& command, const Form& variables, const Answered& answered)
{
    const auto request = make<DataController>();
    // The callback is captured by copy, because the caller's temporary function is gone once ask()
    // has returned.
    request->addEventListener(JWEventConstants::EVENT_REQ_RESULT, { this, [answered](Event& event) { answered(answerOf(event)); } });
    request->send(appBaseURL + command, variables);
}

void ManageModel::getUserPendingNotes()
{
    ask(withTime(ManageConstants::STR_URL_GET_USER_PENDING_NOTES), {}, [this](const Record& reply) {
        if (reply[u"result"_s] == ManageConstants::STR_SUCCESS)
            _pendingNotes = reply[u"xmlResult"_s].toXml();
        dispatch<UIEvent>(JWEventConstants::EVENT_USER_NOTES_LOADED);
    });
}

// Without a docId the total is the "count" that the server gave for this type. With one, the
// matching "docid" elements are counted over all groups: groups holding 7, 8 and 7, 9 give 2 for
// document 7.
int ManageModel::getUserPendingNotesDetails(const QString& type, const QString& docId) const
{
    const Xml notes = _pendingNotes.child(type);
    if (docId.isEmpty())
        return notes.integer(u"count"_s);
    int count = 0;
    for (const Xml& group : notes.elements()) {
        const XmlList documents = group.elements(u"docid"_s);
        count += int(std::count_if(documents.cbegin(), documents.cend(), [&docId](const Xml& document) { return document.text() == docId; }));
    }
    return count;
}

void ManageModel::getAllContacts()
{
    ask(withTime(ManageConstants::STR_URL_ALL_CONTACTS), {}, [this](const Record& reply) {
        if (reply[u"result"_s] == ManageConstants::STR_SUCCESS)
            xmlContacts = reply[u"xmlResult"_s].toXml().elements(u"contact-list"_s);
        dispatch<UIEvent>(ShareConstants::EVENT_CONTACTS_LOADED);
    });
}

void ManageModel::addShareContact(const QString& address)
{
    // The address is entry 0 of a list with one entry, and gets the rights to read, edit and clone
    // the document that is open at the time of the call.
    const Form variables { { u"docId"_s, strDocId() }, { u"email[0]"_s, address }, { u"read[0]"_s, true }, { u"edit[0]"_s, true },
        { u"clone[0]"_s, true }, { u"timeStamp"_s, TimeStamp::getTimeStamp() } };
    ask(ShareConstants::STR_URL_ADD_SHARED_USERS, variables,
        [this](const Record&) { dispatch<UIEvent>(ShareConstants::EVENT_ADD_CONTACTS_COMPLETE, Value(), Bubbles::Yes); });
}

void ManageModel::deleteContacts(const QStringList& addresses)
{
    Form variables { { u"docId"_s, strDocId() } };
    // All addresses go under the same field name, without an index, unlike in addShareContact().
    for (const QString& address : addresses)
        variables.add(u"emailIds"_s, address);
    variables.add(u"timeStamp"_s, TimeStamp::getTimeStamp());
    ask(ShareConstants::STR_URL_DELETE_SHARED_USERS, variables,
        [this](const Record&) { dispatch<UIEvent>(ShareConstants::EVENT_DELETE_CONTACTS_COMPLETE, Value(), Bubbles::Yes); });
}

void ManageModel::updateUser(const QString& key, bool isOnline)
{
    // The new record replaces the earlier one for this key as a whole. Going offline therefore
    // also ends a pending invitation, while an online record starts without that field.
    const Ref<Record> presence = record({ { ManageConstants::STR_CONTACT_ONLINE, isOnline } });
    if (!isOnline)
        presence->set(ManageConstants::STR_CONTACT_INVITATION_PENDING, false);
    arrOnlineUsers.insert(key, presence);
}

void ManageModel::addToChatHistory(const QString& key, const QString& sender, const QString& text)
{
    // The index operator creates an empty history for a new key. The line break goes in front of
    // later entries only, so two messages give "Ann: hi", a break and "Bob: yes", with no break at
    // the end.
    QString& history = arrChatHistory[key];
    if (!history.isEmpty())
        history += u'\n';
    history += sender + u": "_s + text;
}

void ManageModel::loadList(const QString& name, Xml ManageModel::* list, const QString& loadedEvent)
{
    const auto loader = make<XMLLoader>();
    loader->addEventListener(JWEventConstants::EVENT_XML_LOAD_COMPLETE, { this, [=, this](Event& event) {
                                                                             const Xml loaded = answerOf(event)[u"xmlData"_s].toXml();
                                                                             // When nothing could be read, the earlier list stays
                                                                             // and the event is not sent, so a caller can't wait
                                                                             // for it as a sign of failure.
                                                                             if (!loaded)
                                                                                 return;
                                                                             this->*list = loaded;
                                                                             if (!loadedEvent.isEmpty())
                                                                                 dispatch<UIEvent>(loadedEvent, Value(), Bubbles::Yes);
                                                                         } });
    loader->loadXML(getAppPath() + u"/assets/xml/"_s + name);
}

void ManageModel::getProgressTips()
{
    loadList(u"progresstips.xml"_s, &ManageModel::xmlProgressTips);
}

void ManageModel::getShortcuts()
{
    // Of the three lists this one alone announces its arrival; the other two are just stored.
    loadList(u"shortcuts.xml"_s, &ManageModel::xmlShortcuts, ShortcutsConstants::EVENT_SHORTCUT_LOADED);
}

void ManageModel::getActivities()
{
    loadList(u"activities.xml"_s, &ManageModel::xmlActivities);
}

} // namespace rillex::suite
