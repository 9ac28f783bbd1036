/*
 * Connects the panel's four buttons when it is created. Play and gift go through UnlessPlaying,
 * which refuses with a toast during a network game and otherwise opens the dialog for the current
 * recipient.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ConversationPanel
{
    [Inject] private readonly DialogManager dialogManager = null!;
    /// <summary>
    /// May be null; the type test in UnlessPlaying then fails and the buttons work as usual.
    /// </summary>
    [Inject] private readonly GameController? gameController = null;

    public required Button CloseButton { get; init; }

    public required Button PlayButton { get; init; }

    public required Button SendGiftButton { get; init; }

    public required Button OptionsButton { get; init; }

    protected override void OnCreated()
    {
        // The event is read at the press, so handlers added later, such as that of ChatDialog, are
        // called too.
        CloseButton.Clicked += () => OnCloseButtonClick?.Invoke();
        PlayButton.Clicked += () => UnlessPlaying(LocText.NOTIFICATION_CANTINVITEWHILEPLAYING, PlayWithFriendsDialog.Open);
        SendGiftButton.Clicked += () => UnlessPlaying(LocText.NOTIFICATION_CANTSENDGIFTHILEPLAYING, SendGiftDialog.Open);
        OptionsButton.Clicked += () =>
            dialogManager.CreateDialog<ConversationOptionsDialog>(ConversationOptionsDialog.Path)!.Set(Conversation, RecipientUserRep!);
    }

    private void UnlessPlaying(string refusal, Action<DialogManager, UserRep> open)
    {
        // Without a recipient the press does nothing.
        if (gameController is NetworkGameController) SocialToasts.Show(refusal);
        else if (RecipientUserRep is { } recipient) open(dialogManager, recipient);
    }
}
