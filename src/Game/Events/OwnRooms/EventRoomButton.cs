/*
 * Shows one room of an event with its stake and a play button. Build makes the look around this
 * component, and Set must then supply the room before a click can start anything. A click runs
 * Matchmake, which opens the search dialog if the player's coins cover the stake and the shop if
 * they don't. The room picker also reads Coins and IsAffordable to choose which button to
 * highlight.
 */
using DataMainServer.Matchmaking;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>A room that an event has opened: starts a search there, or leads a player who lacks its stake to the shop.</summary>
/// <param name="storeOrigin">Of that visit to the shop.</param>
public sealed class EventRoomButton(MatchType matchType, string storeOrigin) : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly StoreDialogLauncher storeDialogLauncher = null!;
    private readonly Label coinsText = Writing.Line("", Theme.Round(19), At.Center);
    private RoomInfoBet? roomInfo;

    public GlazedButton MatchmakeButton { get; } = new() { Text = LocText.PLAY_BUTTON };

    /// <summary>
    /// Zero until Set has run, so a button without a room counts as affordable once the user's data
    /// is there. Matchmake therefore tests for the room first.
    /// </summary>
    public long Coins => roomInfo?.BetCoins ?? 0;

    /// <summary>
    /// Without user data the comparison is with null and gives false, so nothing is affordable
    /// then.
    /// </summary>
    public bool IsAffordable => userRepStorage.UserRepData?.Coins >= Coins;

    public void Set(RoomInfoBet room)
    {
        (roomInfo, SceneObject.Name) = (room, room.RoomId ?? "");
        coinsText.Text = Translator.T(LocKey.PLAYWITHFRIENDS_BET, GameUtil.FormatChips(room.BetCoins));
    }

    public void Matchmake()
    {
        if (roomInfo is null)
        {
            LogUtil.LogError("Cant matchmake without set room");
        }
        else if (IsAffordable)
        {
            // The target carries the match type of the event as well as the room's id, and both
            // come from what this button was given.
            dialogManager.CreateDialog<MatchMakingDialog>(MatchMakingDialog.Path)!
                .SetTarget(new MatchData { MatchType = matchType, RoomId = roomInfo.RoomId });
        }
        else
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_NOTENOUGHCOINS);
            storeDialogLauncher.Show(storeOrigin, showOffer: true, StoreSegment.Coins);
        }
    }

    /// <summary>A niche with its picture, above the stake and the button.</summary>
    internal ScreenObject Build(ScreenObject picture, SKColor tone, float width, float height, float buttonHeight = 44) => new("Room")
    {
        Components = [this, new LayoutElement { PreferredWidth = width, PreferredHeight = height }],
        Children =
        [
            new ScreenObject("Niche")
            {
                // The parts stack up from the bottom. With a button of 44, it spans 6 to 50, the
                // stake 52 to 80, and the niche begins at 84.
                Fill = new(10, 0, 10, buttonHeight + 40), Components = [new Niche { Tone = tone, Depth = tone.Shade(0.45f) }],
                Children = [picture],
            },
            new ScreenObject("Stake") { Place = (At.Bottom, 0, buttonHeight + 8, width, 28), Components = [coinsText] },
            new ScreenObject("PlayRoom") { Place = (At.Bottom, 0, 6, width - 12, buttonHeight), Components = [MatchmakeButton] },
        ],
    };

    protected override void OnCreated() => MatchmakeButton.Clicked += Matchmake;
}
