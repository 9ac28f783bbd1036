using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The player chooses a subject and writes; his own mail program then sends it.</summary>
public sealed partial class WriteUsDialog : Component
{
    public const string Path = "UI/WriteUsDialog";

    private const int ShortestMessage = 20;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    public required Button SendButton { get; init; }

    public required TextField Message { get; init; }

    /// <summary>Its first entry only asks for one of the others.</summary>
    public required DropDown SubjectDropdown { get; init; }

    /// <param name="topic">As it is shown; one that isn't in the list changes nothing.</param>
    public void SelectTopic(string topic)
    {
        if (SubjectDropdown.Options.ToList().IndexOf(topic) is >= 0 and var index) SubjectDropdown.Value = index;
    }

    public void UI_Send()
    {
        if (SubjectDropdown.Value < 1) Explain(LocText.NOTIFICATION_WRITEUS_NOSUBJECT);
        else if (Message.Text.Length < ShortestMessage) Explain(LocText.NOTIFICATION_WRITEUS_LIMIT);
        else OpenMail();
    }

    protected override void OnCreated() => SendButton.Clicked += UI_Send;

    private static void Explain(string text) => InGameNotificationManagerSingleton.DisplayNotification(text, autoHideAll: true);

    private void OpenMail()
    {
        string address = FirebaseRemote.String(FirebaseRemoteKeys.SupportMailAddress, "support@example.invalid")!;
        string subject = $"Backgammon - {SubjectDropdown.Options[SubjectDropdown.Value]} - {ApplicationVersion.Name}";
        string body = $"{Message.Text}\n\nuserId: {userRepStorage.UserRepData?.UserId}";
        string mail = $"mailto:{address}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}";
        // Many desktops have no mail program: what he wrote then stays, to be copied.
        if (ZuvoUrlOpener.Open(mail)) dialog.FadeOut();
        else Explain(Translator.T(LocKey.NOTIFICATION_WRITEUS_NO_MAIL_APP, address));
    }
}
