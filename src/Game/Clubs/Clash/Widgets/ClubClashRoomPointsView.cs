/*
 * Shows on a room's button the clash points that a win in that room would earn. Build puts the
 * view on an outer object and the visible badge on a child, so the view goes on following the
 * state while the badge is hidden. A change of the clash's state or of the player's stats leads to
 * a refresh, which looks up the room in the state's table and shows the badge only for a positive
 * number.
 */
using DataMainServer.ClubClashService;
using DataMainServer.ClubService;
using Engine;
using Externals;

namespace Game;

/// <summary>On a room's sill, beside the board: what a win there scores in the clash. A tap leads to the clash's page.</summary>
public sealed class ClubClashRoomPointsView : ClashStateFollower
{
    /// <summary>Makes up for the narrower arches of tall windows.</summary>
    private const float TallScale = 1.35f;

    private readonly Label pointsText = Writing.Line("", Theme.Round(18), At.Center);
    private readonly Button button = new() { TakesFocus = false };
    [Inject] private readonly RoomInfosRepresentation roomInfos = null!;
    [Inject] private readonly UserRepStorage userRepStorage = null!;

    public static ScreenObject Build()
    {
        var view = new ClubClashRoomPointsView();
        return new ScreenObject("ClashPoints")
        {
            Place = (At.BottomLeft, -12, -5, 38, 58), Components = [view],
            Children =
            [
                new ScreenObject("ClashBadge")
                {
                    // Starts hidden, and Refresh switches it on once there are points to show.
                    Active = false, Fill = new(0),
                    Components = [new Panel { Radius = 15 }, view.button, new OpenClubDialogOnClashPageBtn(), new GroupAlpha()],
                    Children =
                    [
                        new ScreenObject("Point")
                        {
                            Place = (At.Top, 0, -4, 28, 28),
                            Components = [new ThingGraphic { Thing = ClashThings.Point, HasShadow = false }],
                        },
                        new ScreenObject("Points") { Fill = new(2, 32, 2, 3), Components = [view.pointsText] },
                    ],
                },
            ],
        }.InTallDialog(static badge => badge.LocalScale = new(TallScale));
    }

    /// <summary>On the clash's own page a tap goes through it, to the room.</summary>
    public void DisableBtn() => button.GetComponent<GroupAlpha>()!.BlocksPointer = false;

    /// <summary>
    /// The player's level is one of the conditions in Refresh, so a change of stats has to be
    /// followed as well as the clash's state.
    /// </summary>
    protected override void OnCreated() => userRepStorage.OnUserStatsChanged += Refresh;

    protected override void OnDestroyed() => userRepStorage.OnUserStatsChanged -= Refresh;

    protected override void Refresh(ClubClashStateOfClub_MediumInfo? state)
    {
        var room = SceneObject.GetComponentInParent<BetRoomButton>();
        bool scores = Storage.IsServerSideBattlePhaseNow && userRepStorage.UserRepData?.Level >= ClubRights.OpeningLevel
            && roomInfos.IsUnlockedByLevel(room?.RoomInfo);
        // A missing state, table or entry counts as 0, which hides the badge. A room listed with
        // 25 points shows "25".
        int points = scores ? state?.ClashRoomsPointsInfo?.EarnablePointsByRoomId?.GetValueOrDefault(room!.RoomInfo!.RoomId ?? "") ?? 0 : 0;
        (pointsText.Text, button.SceneObject.Active) = ($"{points}", points > 0);
        // The badge for a new room gives way to the points; nothing here brings it back when they
        // go.
        if (points > 0) room!.HideNewRoomBadge();
    }
}
