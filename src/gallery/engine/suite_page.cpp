/*
 * Lays out one page of cards from which a person signs in, picks a document and has the suite's
 * controller open, rename, copy, delete, save or upload it. Clicks go out as calls to the
 * controller or to ValidateLogin, and the outcomes come back as events, which are written into a
 * diary and mostly end in refresh(), which renews the status and both lists. An opened document
 * takes the stage in a viewer while the sheet is hidden, until closeViewer() brings the sheet
 * back. Two flags, _isOpening and _isSaving, hold off further work while an open or a save is
 * under way.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "gallery/ui/ui_styles.h"
#include "runtime/component/button.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/model/manage_model.h"
#include "suite/panels/custom_alert.h"
#include "suite/panels/jw_display_utils.h"
#include "suite/requests/document_list_controller.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_login.h"
#include "suite/store/offline_queue.h"
#include "ui/controls/vx_text_field.h"
#include "viewer/controls/notice.h"
#include "viewer/suite/suite_session.h"
#include "viewer/viewer.h"

#include <QUrl>

namespace rillex::gallery {

using namespace suite;
using namespace AIRWebConstants;
using namespace JWEventConstants;

namespace {

// A row is a button of 28 and a gap of 6, so the seven rows of a card take 238.
constexpr int documentHeight = 34;
constexpr int mostRows = 7;

// A plain control for each thing that the suite's controller does.
class SuiteDesk : public Sprite {
public:
    // The cards come first, because the handlers set up in listen() and the refresh() handed to
    // start() write into _status, _local, _remote, _elsewhere and _diary, which are null until
    // then.
    void fill(Sheet& sheet)
    {
        _sheet = &sheet;
        addAccount(sheet.addCard(u"Account"_s, 1, 176));
        addActions(sheet.addCard(u"The chosen document"_s, 2, 176));
        _local = sheet.addCard(u"On this device"_s, 1, mostRows * documentHeight);
        _remote = sheet.addCard(u"On the server"_s, 1, mostRows * documentHeight);
        _diary = sheet.addCard(u"What happened"_s, 1, mostRows * documentHeight)->addChild(label({}, 12));
        // The box keeps its size and the text wraps inside it, however much is told.
        _diary->setAutoSize(AutoSize::None);
        _diary->setWraps(true);
        JWDisplayUtils::setWidthHeight(*_diary, 0, 0, Sheet::column, mostRows * documentHeight);
        listen();
        controller().setAppStage(this);
        _session->start({ this, &SuiteDesk::refresh });
    }

private:
    AIRWebController& controller() const { return _session->controller(); }

    // The action is copied into the listener, so a caller may pass a temporary. What the action
    // captures must still be there when the click comes.
    Button* addButton(Sprite* card, const QString& text, QRectF box, const std::function<void()>& action)
    {
        Button* button = card->addChild(JWDisplayUtils::createButton(text, box.width(), box.height()));
        button->move(box.x(), box.y());
        button->addEventListener(PointerEvent::Click, { this, [action](Event&) { action(); } });
        return button;
    }

    ui::VXTextField* addField(Sprite* card, const QString& text, double y)
    {
        ui::VXTextField* field = card->addChild(JWDisplayUtils::createTextInput(Sheet::column, 30));
        field->move(0, y);
        field->setText(text);
        return field;
    }

    void addAccount(Sprite* card)
    {
        // No member is needed for this field: the sign-in button captures the pointer and reads
        // the text at the click, so what stands there by then is what counts.
        ui::VXTextField* name = addField(card, u"asha"_s, 0);
        _password = addField(card, {}, 38);
        _password->setDispAsPassword(true);
        _password->setPrompt(u"Password"_s);
        addButton(card, u"Sign in"_s, { 0, 78, 96, 28 }, [=, this] { ValidateLogin::instance().loginUser(name->text(), _password->text()); });
        addButton(card, u"Sign out"_s, { 104, 78, 96, 28 }, [] { ValidateLogin::instance().logoutUser(); });
        _status = card->addChild(label({}));
        _status->move(0, 116);
        _elsewhere = card->addChild(make<Sprite>());
        _elsewhere->move(0, 170);
    }

    void addActions(Sprite* card)
    {
        _chosenLabel = card->addChild(label(u"None: choose one below"_s, 16));
        ui::VXTextField* newName = addField(card, {}, 32);
        newName->setPrompt(u"Its new name"_s);
        // The lambdas read _chosenName, _chosenId and the new name when they run, so they act on
        // the document that is chosen at the click and not on the one from when the card was made.
        const std::pair<QString, std::function<void()>> actions[] {
            { u"Open"_s, [this] { openChosen(); } },
            { u"Rename"_s, [=, this] { controller().renameDocument(_chosenName, newName->text(), _chosenId); } },
            { u"Duplicate"_s, [=, this] { controller().duplicateDocument(_chosenName, newName->text(), _chosenId); } },
            { u"Delete"_s, [this] { askToDelete(_chosenName, _chosenId); } },
            { u"New"_s, [this] { controller().initOpenFile({}, AIRWebController::Where::Device); } },
            { u"Open a file…"_s, [this] { controller().browseOpenLocalFile(); } },
            { u"Save as…"_s, [this] { saveOpenDocument({ .saveAs = true }); } },
            { u"Upload"_s, [this] { saveOpenDocument({ .toServer = true, .fileName = _session->name() }); } },
        };
        // Four buttons to a row, 106 wide with a gap of 8. For i = 5 the remainder 1 gives x = 114
        // and the quotient 1 gives y = 78 + 38 = 116, the second place of the second row.
        for (int i = 0; i < std::ssize(actions); ++i)
            addButton(card, actions[i].first, QRectF(i % 4 * 114, 78 + i / 4 * 38, 106, 28), whenIdle(actions[i].second));
        card->addChild(label(u"The last two take the document that was open last."_s, 12, colors::faint))->move(0, 152);
    }

    // The controller takes one open or save at a time.
    std::function<void()> whenIdle(const std::function<void()>& action)
    {
        // The flags are tested at each click, not when the button is made. A click that comes too
        // early is told of in the diary and dropped, not kept for later.
        return [this, action] { _isOpening || _isSaving ? tell(u"Still at work"_s) : action(); };
    }

    // Some types have two listeners here: heard() tells of the end of a save, and a separate one
    // clears _isSaving, so that the early return in heard() can't leave the flag set.
    void listen()
    {
        for (const QString& type :
            { EVENT_NET_STATUS_CHANGE, EVENT_SAVE_COMPLETE, EVENT_SAVE_FAILED, EVENT_SAVE_CANCELLED, EVENT_OFFLINE_UPDATE_ENDED,
                EVENT_SAVES_SET_APART, EVENT_RENAME_DOC_COMPLETE, EVENT_DELETE_DOC_COMPLETE, EVENT_DUPLICATE_DOC_COMPLETE })
            controller().addEventListener(type, { this, &SuiteDesk::heard });
        ValidateLogin::instance().addEventListener(EVENT_LOGOUT_SUCCESS, { this, [this](Event&) { _password->setText({}); } });
        for (const QString& type : { EVENT_LOGIN_SUCCESS, EVENT_LOGIN_FAILURE, EVENT_LOGOUT_SUCCESS })
            ValidateLogin::instance().addEventListener(type, { this, &SuiteDesk::heard });
        // The device's list is the event's data itself, while the server's lies in the data under
        // xmlResult.
        controller().addEventListener(EVENT_DOCS_LIST_LOADED, { this, [this](Event& event) { list(_local, dataOf(event).toXml()); } });
        _serverList->addEventListener(EVENT_REQ_RESULT, { this, [this](Event& event) { list(_remote, dataOf(event)[u"xmlResult"_s].toXml()); } });
        for (const QString& type : { EVENT_SAVE_COMPLETE, EVENT_SAVE_FAILED, EVENT_SAVE_CANCELLED })
            controller().addEventListener(type, { this, [this](Event&) { _isSaving = false; } });
        // The viewer of the former document goes as soon as a load begins. From here until
        // _session->opened is called, whenIdle() turns clicks away.
        controller().addEventListener(EVENT_DOC_LOAD_INIT, { this, [this](Event&) {
                                                                _isOpening = true;
                                                                closeViewer();
                                                            } });
        controller().addEventListener(
            EVENT_FILE_DRAG_DROP, { this, [this](Event& event) {
                                       // A drop doesn't pass through whenIdle(), so it makes the
                                       // same test itself, and it is also ignored while a document
                                       // is on view.
                                       if (dataOf(event)[u"type"_s].toText() == STR_FILE_LOCAL_OPEN && !_viewer && !_isOpening && !_isSaving)
                                           controller().browseOpenLocalFileDragDrop();
                                   } });
        // An empty fault means that the document is open. The flag is cleared in both cases, else
        // a failed load would leave the desk "Still at work" for good.
        _session->opened = { this, [this](const QString& fault) {
                                _isOpening = false;
                                fault.isEmpty() ? showViewer() : tell(fault);
                            } };
        stage()->addEventListener(Event::Resize, { this, [](Event&) { CustomAlert::positionAlert(); } }); // else it may be out of sight
        // Keeps the times of the last two presses for askToDelete(). After presses at 1000 and
        // 1200, _pressedBefore is 1000 and _pressedAt is 1200. The capture phase lets this run
        // before the pressed control's own listeners.
        stage()->addEventListener(
            PointerEvent::Down, { this, [this](Event&) { _pressedBefore = std::exchange(_pressedAt, Clock::now()); } }, Capture::Yes);
    }

    void heard(Event& event)
    {
        if (event.type() == EVENT_SAVES_SET_APART && !_viewer)
            _session->takeWord(); // it is told here
        // Leaving here also skips refresh(), which closeViewer() makes up for when the sheet comes
        // back.
        if (event.type() == EVENT_SAVE_COMPLETE && _viewer)
            return; // it was saved there, and not here
        const Value data = dataOf(event);
        // The data is either a text by itself or a record with the text under message.
        tell(event.type() + u' ' + (data.isText() ? data : data[u"message"_s]).toText());
        refresh();
    }

    // The newest line goes on top, and of the older text only the first 1000 characters stay, so
    // the diary can't grow without end.
    void tell(const QString& line) { _diary->setText(line + u'\n' + _diary->text().left(1000)); }

    // Reads the state anew each time, so it may follow any change. The lists that it asks for
    // arrive later through the listeners; when offline or signed out, the server's card is emptied
    // at once instead.
    void refresh()
    {
        const ManageModel& model = ManageModel::instance();
        const bool isSignedIn = ValidateLogin::instance().isLoggedIn;
        // Work is forgotten when a known user gives way to another or to nobody: from "7" to "9"
        // or to an empty id. From empty to "7" nothing is forgotten, so signing in keeps what was
        // open before.
        if (const QString former = std::exchange(_userId, model.strUserId()); !former.isEmpty() && former != _userId)
            forgetWorkOfFormerUser();
        const qsizetype waiting = offlineQueue::documents().size();
        QString status = u"%1\n%2"_s.arg(
            model.isNetStatus ? u"Online"_s : u"Offline"_s, isSignedIn ? u"Signed in as "_s + model.strUserName : u"Not signed in"_s);
        if (waiting > 0 || !_userId.isEmpty()) // who has signed out may have some that can't be counted here
            status += u"\nDocuments that wait: %1"_s.arg(waiting);
        _status->setText(status);
        tellOfOtherAddresses();
        controller().getRecentDocumentsList();
        if (model.isNetStatus && isSignedIn)
            _serverList->getDocumentList({ .sortBy = {} });
        else
            list(_remote, {});
    }

    // The next person neither signs in as the former one nor takes their document along.
    void forgetWorkOfFormerUser()
    {
        _password->setText({});
        // From now on saveOpenDocument() asks for a document to be opened first, so the former
        // user's can't be saved or uploaded from here.
        controller().isDocOpen = false;
    }

    // Made anew at each refresh(), and left empty when no saves wait elsewhere. Only the first
    // address is named, without its scheme and path. In the click, refresh() stays last because it
    // comes back here and takes away the very button that was pressed.
    void tellOfOtherAddresses()
    {
        _elsewhere->removeChildren();
        const QStringList addresses = offlineQueue::otherAddresses();
        if (addresses.isEmpty())
            return;
        _elsewhere->addChild(label(u"Others wait for "_s + QUrl(addresses.first()).authority()));
        addButton(_elsewhere, u"Send them here"_s, { 0, 24, Sheet::column, 28 }, [this] {
            offlineQueue::bringHere();
            controller().replayOfflineSaves();
            refresh();
        });
    }

    // Shows up to seven documents, beginning at the index first. A new list starts from the top
    // again, since the callers other than "More" leave first at 0.
    void list(Sprite* card, const Xml& documents, qsizetype first = 0)
    {
        card->removeChildren();
        const QList<Xml> all = documents.descendants(u"document"_s);
        for (const Xml& document : all.mid(first, mostRows)) {
            // The card was just emptied, so its child count is the row's number: the third button
            // finds two children and sits at y = 68. The lambda holds its own copy of the document
            // and works after the list has been replaced.
            addButton(card, document.attribute(u"name"_s), QRectF(0, card->childCount() * documentHeight, Sheet::column, 28), [this, document] {
                _chosenName = document.attribute(u"name"_s);
                _chosenId = document.attribute(u"id"_s);
                _chosenLabel->setText(_chosenName);
            });
        }
        if (all.size() <= mostRows)
            return;
        // Wraps round to the start after the last part. With 16 documents first goes 0, 7, 14 and
        // then 0 again, as 14 + 7 is past the end; the part from 14 has two rows.
        const qsizetype next = first + mostRows < all.size() ? first + mostRows : 0;
        addButton(card, u"More"_s, { Sheet::column - 56, -32, 56, 24 }, [=, this] { list(card, documents, next); });
    }

    // An empty id stands for a document on this device, which is opened by its name; those on the
    // server are opened by id.
    void openChosen()
    {
        if (_chosenId.isEmpty())
            controller().initOpenLocalFile(_chosenName);
        else
            controller().initOpenFile(_chosenId, AIRWebController::Where::Server);
    }

    // Only a click says "Ok", and not the second one of a double click, which may have begun on another question above this one.
    void askToDelete(const QString& name, const QString& id)
    {
        if (name.isEmpty() && id.isEmpty())
            return tell(u"Choose a document first"_s);
        // Name and id are copied into the handler, so the answer concerns the document that was
        // asked about, even if another is chosen meanwhile.
        const auto answered = [=, this](Event& event) {
            if (static_cast<CloseEvent&>(event).detail != CustomAlert::OK)
                return;
            // Two presses closer together than the longest double click don't count as an answer:
            // the same question is put again, and nothing is deleted.
            const bool isDoubleClick = _pressedAt - _pressedBefore < viewer::Notice::longestDoubleClick;
            isDoubleClick ? askToDelete(name, id) : controller().deleteDocument(name, id);
        };
        CustomAlert::show(*stage(),
            { .text = u"Delete %1 for good?"_s.arg(name),
                .title = u"Delete"_s,
                .flags = CustomAlert::OK | CustomAlert::CANCEL,
                .closeHandler = { this, answered } });
    }

    void saveOpenDocument(const SaveRequest& save)
    {
        // The flag is set before the call. If the save ended within initFileSave(), setting it
        // afterwards would undo what the listener had cleared, and the desk would stay busy. With
        // no document open it remains false.
        _isSaving = controller().isDocOpen;
        _isSaving ? controller().initFileSave(save) : tell(u"Open a document first"_s);
    }

    // The viewer works on the same _session as the desk. "Back" asks mayClose() first and may be
    // refused, while the viewer's own Close event leads straight to closeViewer().
    void showViewer()
    {
        using viewer::Viewer;
        _sheet->setVisible(false);
        _viewer = Viewer::open(*stage(), _session, { Viewer::Use::Edit });
        _viewer->addEventListener(Viewer::Close, { this, &SuiteDesk::closeViewer });
        Button* back = addButton(_viewer.get(), u"Back"_s, { 8, 8, 70, 28 }, [this] {
            if (_viewer->mayClose())
                closeViewer();
        });
        // People type on where they were, unless the document closes.
        const auto keepTyping = [back](Event& event) {
            if (static_cast<FocusEvent&>(event).relatedObject.get() == back)
                event.preventDefault();
        };
        stage()->addEventListener(FocusEvent::PointerChange, { back, keepTyping }, Capture::Yes);
    }

    // May be called with no viewer, as each load does through EVENT_DOC_LOAD_INIT.
    void closeViewer()
    {
        if (!_viewer)
            return;
        // The member is emptied before the viewer is removed, so a further call that comes during
        // the removal returns at once.
        std::exchange(_viewer, {})->removeFromParent();
        stage()->setBackground(colors::ground);
        _sheet->setVisible(true);
        refresh();
    }

    const Ref<viewer::SuiteSession> _session = make<viewer::SuiteSession>();
    const Ref<DocumentListController> _serverList = make<DocumentListController>();
    // Set by showViewer() and emptied by closeViewer(). Other methods take it as the sign that a
    // document is on view.
    Weak<viewer::Viewer> _viewer;
    QString _userId; // whose work this is
    QString _chosenName;
    QString _chosenId; // on the server
    // From EVENT_DOC_LOAD_INIT until _session->opened is called, with or without a fault.
    bool _isOpening = false;
    // From the request until the save completes, fails or is cancelled.
    bool _isSaving = false;
    double _pressedAt = 0; // by the clock
    // The press before the one in _pressedAt
    double _pressedBefore = 0;

    // Of the page, which lasts as long as the desk
    Sheet* _sheet = nullptr;
    ui::VXTextField* _password = nullptr;
    Sprite* _local = nullptr;
    Sprite* _remote = nullptr;
    TextField* _status = nullptr;
    Sprite* _elsewhere = nullptr; // about the saves that wait for another address
    TextField* _chosenLabel = nullptr;
    TextField* _diary = nullptr;
};

} // namespace

void fillSuitePage(Stage& stage)
{
    useUiStyles(stage);
    Sheet* sheet = Sheet::open(stage, u"The document suite"_s);
    // The desk joins the stage before it is filled, because listen() adds listeners to stage().
    stage.addChild(make<SuiteDesk>())->fill(*sheet);
}

} // namespace rillex::gallery
