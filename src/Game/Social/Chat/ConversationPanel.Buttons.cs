using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ConversationPanel
{
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly GameController? gameController = null;

    public required Button CloseButton { get; init; }

    public required Button PlayButton { get; init; }

    public required Button SendGiftButton { get; init; }

    public required Button OptionsButton { get; init; }

    protected override void OnCreated()
    {
        CloseButton.Clicked += () => OnCloseButtonClick?.Invoke();
        PlayButton.Clicked += () => UnlessPlaying(LocText.NOTIFICATION_CANTINVITEWHILEPLAYING, recipient =>
            dialogManager.CreateDialog<PlayWithFriendsDialog>(PlayWithFriendsDialog.Path)?.SetOpponent(recipient, true));
        SendGiftButton.Clicked += () => UnlessPlaying(LocText.NOTIFICATION_CANTSENDGIFTHILEPLAYING, recipient =>
            dialogManager.CreateDialog<SendGiftDialog>(SendGiftDialog.Path)?.SetRecipient(recipient));
        OptionsButton.Clicked += () =>
        {
            if (RecipientUserRep is { } recipient)
                dialogManager.CreateDialog<ConversationOptionsDialog>(ConversationOptionsDialog.Path)?.Set(Conversation, recipient);
        };
    }

    private void UnlessPlaying(string refusal, Action<DataMainServer.UserRep> open)
    {
        if (gameController is NetworkGameController) InGameNotificationManagerSingleton.DisplayNotification(refusal);
        else if (RecipientUserRep is { } recipient) open(recipient);
    }
}
