/*
 * Shows one person as a row of the tidying list, with the day of the last message and a tick that
 * marks the tie for removal. The dialog makes rows from Template and calls Set on each, which
 * fills the texts and the first state of the tick. Later clicks change only the tick and
 * selectedLook; the dialog reads RemoveToggleIsOn and UserItem when the removal is asked for.
 */
using System.Globalization;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A tie that may be cut. Those that look dead are ticked from the start.</summary>
public sealed class CleanFriendListItem : Component
{
    public static readonly Template<CleanFriendListItem> Template = new(static () => new CleanFriendListItem().Build());

    private const float SwapSeconds = 0.1f;

    private readonly UserView userView = SocialLook.RowUser();
    private readonly Label
        lastMessageText = Writing.Line("", Theme.Plain(15)),
        statusText = Writing.Line(LocText.BLOCKED, Theme.Strong(15, Theme.TerracottaDeep), At.Right);
    private readonly CheckBox removeToggle = new();
    private readonly GroupAlpha selectedLook = new();

    public CleanFriendListDialog.UserItem UserItem { get; private set; }

    public bool RemoveToggleIsOn => removeToggle.IsOn;

    public void Set(CleanFriendListDialog.UserItem item)
    {
        UserItem = item;
        userView.Show(item.UserRep);
        statusText.SceneObject.Active = !item.AreFriends || item.ConversationWithUser is { AllowWriting: false };
        // The order of the arms counts: somebody who isn't a friend gets an empty line even with a
        // conversation at hand, because the first arm catches him before the second.
        lastMessageText.Text = item switch
        {
            { AreFriends: false } => "",
            { ConversationWithUser: { } conversation } =>
                Translator.T(LocKey.LAST_MSG_USED_WITH_DATETIME, DateOf(conversation.LastMessageTimestampUTC)),
            _ => LocText.NO_PRIVATE_MESSAGES_WITH_USER,
        };
        removeToggle.SetQuietly(!item.IsAlive);
        selectedLook.Alpha = RemoveToggleIsOn ? 1 : 0;
    }

    protected override void OnCreated() => removeToggle.ValueChanged += isOn =>
    {
        // Ends a fade that is still running, so two quick clicks don't leave two tweens pulling at
        // one alpha.
        Tweens.Kill(selectedLook);
        selectedLook.FadeTo(isOn ? 1 : 0, SwapSeconds);
    };

    /// <summary>
    /// Reads the number as .NET ticks in UTC and gives the day in the player's time zone. The clamp
    /// keeps a negative or oversized number from making the DateTime constructor throw. The
    /// invariant culture writes month, day and year in that order, whatever the player's language.
    /// </summary>
    private static string DateOf(long ticks) => TimeZoneInfo
        .ConvertTimeFromUtc(new DateTime(Math.Clamp(ticks, 0, DateTime.MaxValue.Ticks), DateTimeKind.Utc), TimeGetter.Source.LocalTimeZone)
        .ToString("d", CultureInfo.InvariantCulture);

    /// <summary>
    /// The hub in the centre lets the dialog grow the row from its middle. Status takes 11 to 33
    /// from the top and WillBeRemoved starts at 36, so both can show at once.
    /// </summary>
    private ScreenObject Build() => new("Candidate")
    {
        Rect = { Hub = At.Center },
        Components =
        [
            new RowGround { Margins = (SocialLook.BesideFace, 0) }, userView, this, new ReadingOrder(),
            new LayoutElement { PreferredHeight = SocialLook.RowHeight },
        ],
        Children =
        [
            SocialLook.Face(userView, At.Left, 4, 0, 52),
            new ScreenObject("Name") { Box = (SocialLook.BesideFace + 2, 8, 270, 28), Components = [userView.UsernameText!] },
            new ScreenObject("LastMessage") { Box = (SocialLook.BesideFace + 2, 36, 290, 22), Components = [lastMessageText] },
            new ScreenObject("Status") { Place = (At.TopRight, -56, -11, 180, 22), Components = [statusText] },
            new ScreenObject("WillBeRemoved")
            {
                Place = (At.TopRight, -56, -36, 180, 22),
                Components =
                [
                    selectedLook, Writing.Line(LocText.FRIEND_WILL_BE_REMOVED_TEXT, Theme.Plain(15, Theme.TerracottaDeep), At.Right),
                ],
            },
            new ScreenObject("Tick") { Place = (At.Right, 0, 0, 40, 40), Components = [removeToggle], Children = [FingerRoom.InTheOpen(40)] },
        ],
    };
}
