using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The local server sends no mail, it writes files. Where its folder is on this machine, they can be read in the game.</summary>
public sealed class TestMailbox(ServerAddress server, DeepLinkManager deepLinks)
{
    /// <summary>That of the latest mail to the address.</summary>
    public string? LinkFor(string address)
    {
        try
        {
            return !Directory.Exists(server.MailFolder) ? null : Directory.GetFiles(server.MailFolder, "*.txt")
                .OrderByDescending(File.GetLastWriteTimeUtc).Select(File.ReadAllLines)
                .FirstOrDefault(lines => lines.FirstOrDefault() == $"To: {address}")?[^1];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            LogUtil.LogWarning($"The test mailbox can't be read ({exception.GetType().Name}).");
            return null;
        }
    }

    public void Open(string address, DialogManager dialogs) => EmailQuestions.Open(dialogs, EmailQuestions.ConfirmPath, address).Set(
        LocText.TEST_MAILBOX, LocText.TEST_MAILBOX_TEXT, () => deepLinks.TryHandleLink(LinkFor(address), ignoreProcessedLinks: true),
        LocText.TEST_MAILBOX_FOLLOW, cancelable: true);
}
