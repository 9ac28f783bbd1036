/*
 * Shows the club's season as a card with rank, shields and timer, along with whatever other views
 * the caller hands in. Build lays it all out once, inactive; Show then fills in the rank and
 * shields and fades the whole in, and Hide fades it out. Because the other views are children of
 * the same object, they come and go with the card. The season number, clash number and timer are
 * components of their own, which Show does not set.
 */
using DataMainServer.ClubClashService;
using Engine;
using Externals;

namespace Game;

/// <summary>The club in this season: its rank, its shields, and the time that is left.</summary>
public sealed class ClubClashDialogSeasonInfoView : Component
{
    /// <summary>
    /// The lowest row of buttons ends at 160 + 42 = 202, which leaves 16 below it. The tall dialog
    /// has a card height of its own.
    /// </summary>
    public const float CardHeight = 218;

    /// <summary>
    /// Empty until Show names the rank.
    /// </summary>
    private readonly Label rankText = Writing.Line("", Theme.Round(23));
    private readonly ClubClashRankView rankView = new();
    private readonly ClubClashShieldsView shieldsView = new();
    /// <summary>
    /// Sits on the outermost object beside its GroupAlpha, so it covers the card and the other
    /// views together.
    /// </summary>
    private readonly FadeInOut fade = new();

    /// <param name="x">Of the card's upper left corner, as are the places of the others.</param>
    /// <param name="y">As <paramref name="x"/>.</param>
    /// <param name="width">Of the card.</param>
    /// <param name="others">Whatever else is seen as long as there is a season.</param>
    public ScreenObject Build(float x, float y, float width, params SceneObject[] others) => new ScreenObject("Season")
    {
        Active = false, Box = (x, y, width, CardHeight), Components = [this, new GroupAlpha(), fade],
        Children =
        [
            new ScreenObject("Card")
            {
                // Only the background is a box of the card's size. The rest are its siblings,
                // placed from the same corner, so in the tall dialog each needs a place of its own
                // to fit the flatter card.
                Box = (0, 0, width, CardHeight), Components = [new Well { Tone = Theme.Aegean.Tint(0.3f), Radius = Theme.PanelRadius }],
            }.InTallDialog(0, 0, TallClash.Width, TallClash.CardHeight),
            new ScreenObject("Rank")
            {
                Box = (14, 12, 100, 100),
                Components =
                [
                    rankView, new Button { TakesFocus = false },
                    new ClubClashOpenInfoDialogOnPage(ClubClashInfoDialog.PageName.DivisionsAndRanks),
                ],
                Children = [FingerRoom.Around(50, 50)],
            }.InTallDialog(8, 2, 50, 50),
            new ScreenObject("RankName") { Box = (126, 18, width - 136, 34), Components = [rankText] }.InTallDialog(68, 3, 120, 26),
            new ScreenObject("SeasonNumber")
            {
                Box = (126, 54, width - 136, 24), Components = [Writing.Line("", Theme.Caption), new ClubClashSeasonNumberText()],
            }.NotInTallDialog(),
            new ScreenObject("ClashNumber")
            {
                Box = (126, 78, width - 136, 24), Components = [Writing.Line("", Theme.Note), new ClubClashClashNumberText()],
            }.InTallDialog(194, 4, 122, 24),
            ClubClashClashTimerText.Build(18, 122, width - 36).InTallDialog(68, 27, 244, 24),
            shieldsView.Build(14, 164).InTallDialog(328, 9, 132, 36),
            new ScreenObject("MoreShields")
            {
                Box = (150, 160, 42, 42),
                Components =
                [
                    new GlazedButton { Sign = Signs.Plus, Kind = ButtonKind.Sea }, new OpensDialog(ClubClashBuyShieldsDialog.Path),
                ],
                Children = [FingerRoom.Around(42, 42)],
            }.InTallDialog(458, 6, 42, 42),
            new ScreenObject("Rules")
            {
                Box = (width - 58, 160, 42, 42),
                Components = [new GlazedButton { Sign = Signs.Help }, new ClubClashOpenInfoDialogOnPage()],
                Children = [FingerRoom.Around(42, 42)],
            }.InTallDialog(504, 6, 42, 42),
            .. others,
        ],
    }.InTallDialog(TallClash.PutSeason);

    /// <summary>
    /// Can be called again while the card is seen, as a reload does: each value is simply replaced.
    /// </summary>
    public void Show(ClubClashStateOfClub_MediumInfo state)
    {
        fade.FadeIn();
        // Without LowInfo the rank falls back to 0, and both the name and the picture are taken
        // from that same number.
        int rank = state.LowInfo?.CurrentRank ?? 0;
        rankText.Text = ClubClashRankImages.NameOf(rank);
        rankView.Set(rank);
        shieldsView.Set(state.YourClubShieldsCount);
    }

    /// <summary>
    /// Leaves the last values in place; the next Show overwrites them.
    /// </summary>
    public void Hide() => fade.FadeOut();
}
