/*
 * Takes a player to report, offers the reasons allowed and sends the chosen one to the main
 * server. SetUserToReport fills both the drop-down and optionValues, and Report turns the chosen
 * position back into a reason through that shared order. Report closes the dialog before it sends,
 * so its result handlers use only the toast display and none of the dialog's controls.
 */
using DataMainServer;
using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Reports another player. It closes at once; the answer comes as a toast.</summary>
public sealed partial class ReportUserDialog : Component
{
    public const string Path = "UI/ReportDialog";

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IDialog dialog = null!;
    /// <summary>
    /// Kept in the same order as the drop-down's options: in the short list, position 1 means
    /// INAPPROPRIATE_NAME.
    /// </summary>
    private ReportUserReason[] optionValues = [];
    private UserRep? userRep;

    public required UserView UserView { get; init; }

    public required DropDown Reasons { get; init; }

    public required Button ReportButton { get; init; }

    /// <param name="user">Who is to be reported.</param>
    /// <param name="allowAllReasons">Also for the way he plays.</param>
    public void SetUserToReport(UserRep user, bool allowAllReasons)
    {
        userRep = user;
        UserView.Show(user);
        optionValues = allowAllReasons
            ? Enum.GetValues<ReportUserReason>()
            : [ReportUserReason.INAPPROPRIATE_PICTURE, ReportUserReason.INAPPROPRIATE_NAME];
        Reasons.Options = [.. optionValues.Select(TextOf)];
    }

    protected override void OnCreated() => ReportButton.Clicked += Report;

    private static string TextOf(ReportUserReason reason)
    {
        switch (reason)
        {
            case ReportUserReason.INAPPROPRIATE_PICTURE: return LocText.REPORT_REASON_INAPPROPRIATE_PICTURE;
            case ReportUserReason.INAPPROPRIATE_NAME: return LocText.REPORT_REASON_INAPPROPRIATE_NAME;
            case ReportUserReason.TOO_SLOW_IN_GAME: return LocText.REPORT_REASON_TOO_SLOW_IN_GAME;
            case ReportUserReason.LEAVES_GAME_WHEN_LOSING: return LocText.REPORT_REASON_LEAVES_GAME_WHEN_LOSING;
            default:
                // A reason added to the enum without a text here still appears in the full list,
                // under its bare enum name.
                LogUtil.LogError($"Not implemented case found for report reason. {reason}");
                return $"{reason}";
        }
    }

    private void Report()
    {
        // Blocks a second press while the dialog is closing.
        ReportButton.Interactable = false;
        dialog.CloseDialog();
        // Without a user optionValues may still be empty, so this check must stand before the
        // lookup below. For a fake profile the dialog closes and no request is sent.
        if (userRep is null || userRep.IsFakeProfile()) return;
        var reason = optionValues[Reasons.Value];
        // The request is not tied to this component, which is already closing, so the player can
        // still get his toast.
        mainServer.UserService.ReportUser(new ReportUserReq { TargetUserId = userRep.UserId, Reason = reason }).NotSettingTargetOnPurpose()
            .OnComplete(answer => InGameNotificationManagerSingleton.DisplayNotification(answer.Result switch
            {
                ReportResult.SUCCESS => Translator.T(LocKey.NOTIFICATION_USERREPORTED, TextOf(reason)),
                ReportResult.FAILED_TOO_FREQUENT => LocText.NOTIFICATION_USERALREADYREPORTED,
                _ => LocText.NOTIFICATION_ERROR_COMMON,
            }))
            .OnFailed(static () =>
            {
                LogUtil.LogError("Failed to report user");
                InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
            });
    }
}
