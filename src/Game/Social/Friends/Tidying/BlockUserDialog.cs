/*
 * Shows the user given to SetDialog and blocks him once the block button is clicked. The caller
 * creates the dialog by its Path and then calls SetDialog; until then userRep is an empty one.
 * Success closes the dialog, while a failure leaves it open for another try.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Asks before a player is blocked.</summary>
public sealed class BlockUserDialog : Component
{
    public const string Path = "UI/BlockUserDialog";

    [Inject] private readonly FriendsManager friendsManager = null!;
    [Inject] private readonly IDialog dialog = null!;
    private readonly UserView userView = SocialLook.HeroUser(30);
    private readonly GlazedButton
        blockButton = new() { Text = LocText.BLOCK_BUTTON, Sign = Signs.Barred, Kind = ButtonKind.Terracotta },
        cancelButton = new() { Text = LocText.CANCEL_BUTTON };
    private UserRep userRep = new();

    public static ScreenObject Build()
    {
        var prompt = new BlockUserDialog();
        return SocialLook.Prompt(
            "BlockUser", new DialogSimple(), prompt, prompt.userView, Theme.Terracotta,
            Notice.Row(Notice.Text(LocText.BLOCK_USER_DIALOG_TEXT)),
            Notice.Buttons(prompt.cancelButton, prompt.blockButton));
    }

    public void SetDialog(UserRep user) => userView.Show(userRep = user);

    protected override void OnCreated()
    {
        blockButton.Clicked += OnBlockClick;
        cancelButton.Clicked += dialog.CloseDialog;
    }

    private void OnBlockClick()
    {
        // No block is requested for a fake profile; the dialog closes just as it does after a real
        // one.
        if (userRep.IsFakeProfile())
        {
            dialog.CloseDialog();
            return;
        }
        // Off while the request runs, so a second click can't send another. Only the failure
        // callback turns it on again, since success closes the dialog.
        blockButton.Interactable = false;
        friendsManager.BlockUser(userRep.UserId!, _ => dialog.CloseDialog(), () =>
        {
            blockButton.Interactable = true;
            LogUtil.LogError("Failed to block user.");
            SocialToasts.Failed();
        }, this);
    }
}
