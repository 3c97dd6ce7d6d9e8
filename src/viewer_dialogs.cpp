/*
 * Answers the runtime's questions for a file with Qt's dialogs. showFileDialogs registers the
 * host; from then on show() opens a dialog without blocking, and its end leads to finish(), which
 * passes the path on, or an empty one if people cancelled. The two call each other: whoever
 * declines to replace a file gets the dialog again, and the question stays open.
 */
#include "viewer_dialogs.h"

#include "runtime/host/file_dialog.h"

#include <QFileDialog>
#include <QFileInfo>
#include <QMessageBox>

namespace rillex {

static void show(const FileQuestion& question, const QString& name = {});

// The dialog knows no extension and asks nothing: GNOME's would ask before it is added, and Qt's take the date's end in "Plan 26.12" for one.
static void finish(const FileQuestion& question, QString path)
{
    const QString extension = u'.' + question.extension;
    if (!path.isEmpty() && question.purpose == FileQuestion::Purpose::Save) {
        if (!path.endsWith(extension))
            path += extension;
        const QString text = u"%1 already exists.\nDo you want to replace it?"_s.arg(QFileInfo(path).fileName());
        constexpr auto answers = QMessageBox::Yes | QMessageBox::No;
        // Tested with the extension added, since that is the file that would be overwritten. No is
        // the default.
        if (QFileInfo::exists(path) && QMessageBox::warning(nullptr, question.title, text, answers, QMessageBox::No) != QMessageBox::Yes)
            return show(question, path);
    }
    fileDialog::answer(path);
}

static void show(const FileQuestion& question, const QString& name)
{
    auto* dialog = new QFileDialog(nullptr, question.title);
    dialog->setAttribute(Qt::WA_DeleteOnClose);
    dialog->setWindowModality(Qt::ApplicationModal);
    const bool saves = question.purpose == FileQuestion::Purpose::Save;
    dialog->setAcceptMode(saves ? QFileDialog::AcceptSave : QFileDialog::AcceptOpen);
    dialog->setFileMode(saves ? QFileDialog::AnyFile : QFileDialog::ExistingFile);
    dialog->setOption(QFileDialog::DontConfirmOverwrite);
    QStringList filters;
    // Qt wants the patterns in brackets, parted by blanks: "Pictures (*.png)" with "*.png;*.jpg"
    // becomes "Pictures (*.png *.jpg)".
    for (const auto& [description, patterns] : question.filters)
        filters += u"%1 (%2)"_s.arg(description.section(u" ("_s, 0, 0), patterns.split(u';', Qt::SkipEmptyParts).join(u' '));
    dialog->setNameFilters(filters);
    dialog->selectFile(name);
    QObject::connect(dialog, &QDialog::finished,
        [dialog, question](int result) { finish(question, result == QDialog::Accepted ? dialog->selectedFiles().value(0) : QString()); });
    dialog->show();
}

void showFileDialogs()
{
    fileDialog::setHost([](const FileQuestion& question) { show(question); });
}

} // namespace rillex
