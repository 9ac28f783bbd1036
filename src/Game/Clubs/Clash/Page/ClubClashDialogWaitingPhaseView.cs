/*
 * Shows what a club still lacks for the next clash, under a picture of its boat. Build lays out
 * the tree once, inactive, around component instances held in fields; Show then changes those same
 * instances, so Build has to run first. Show fades the view in, sets the emblem and the note about
 * other clubs' battle, and hands each Requirement its text and whether it is met. Hide only fades
 * out, and the contents stay until the next Show. Most places are given twice, once for the
 * ordinary window and once, through TallClash, for the tall one.
 */
using DataMainServer.ClubClashService;
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The club's boat at anchor, and what it still needs for the next clash.</summary>
public sealed class ClubClashDialogWaitingPhaseView : Component
{
    /// <summary>
    /// One instance per row: each keeps the components that its Build places and its Show changes.
    /// </summary>
    private readonly Requirement members = new(), wins = new();
    private readonly ClubEmblemImage emblem = new();
    private readonly FadeInOut fade = new();
    /// <summary>
    /// Asked only whether the server is in a battle phase; the club and its needs come in through
    /// Show.
    /// </summary>
    [Inject] private readonly ClubClashMediumInfoRepStorage storage = null!;

    /// <summary>
    /// Held in a field because Show switches it on and off. The radius of 17 is half the height of
    /// 34, which makes the ends fully round.
    /// </summary>
    private readonly ScreenObject othersBattle = new("OthersBattle")
    {
        Place = (At.TopLeft, 12, -10, 290, 34), Components = [new Panel { Radius = 17 }],
        Children =
        [
            new ScreenObject("Words")
            {
                Fill = new(12, 0), Components = [Writing.Line(LocText.CLASH_OF_OTHER_CLUBS, Theme.Round(18), At.Center)],
            },
        ],
    };

    /// <param name="seaHeight">Of the picture above.</param>
    /// <param name="y">Where the season's card begins.</param>
    /// <param name="card">Its width.</param>
    /// <param name="x">Of the needs beside it.</param>
    /// <param name="width">As <paramref name="x"/>.</param>
    public ScreenObject Build(float seaHeight, float y, float card, float x, float width) => new("Waiting")
    {
        Active = false, Fill = new(0), Components = [this, new GroupAlpha(), fade],
        Children =
        [
            new ScreenObject("Sea")
            {
                // The caller's height counts only in the ordinary window. In a tall one PutRace
                // stretches the sea from the page's top down to 79 above its middle.
                Box = (0, 0, ClubLook.PageWidth, seaHeight), Components = [new RegattaSea(), new FixedOrder()],
                Children =
                [
                    RegattaView.Boat(ClashThings.OwnPlainBoat, emblem, 206, above: 6, rocks: 2.4f)
                        .InTallDialog(static boat => (boat.AnchoredPosition, boat.LocalScale) = (new(56, 6), new(0.7f))),
                    new ScreenObject("Buoy")
                    {
                        Place = (At.Bottom, 170, 34, 52, 52),
                        Components =
                            [new ThingGraphic { Thing = Emblems.Lifebuoy }, new AnimMoveXY { MoveX = 0, MoveY = 3, AnimTime = 1.3f }],
                    },
                ],
            }.InTallDialog(TallClash.PutRace),
            othersBattle,
            new ScreenObject("Title")
            {
                Box = (x + 4, y, width, 26), Components = [Writing.Line(LocText.QUALIFICATION_REQUIREMENTS_LABEL, Theme.Heading)],
            }.InTallDialog(static place => TallClash.Put(place, 4, TallClash.TabsTop + 8, TallClash.Width - 4, 26)),
            members.Build(x, y + 36, width, Signs.People)
                .InTallDialog(static place => TallClash.Put(place, 0, TallClash.PagesTop, TallClash.Column, 94)),
            wins.Build(x, y + 162, width, Signs.Die)
                .InTallDialog(static place => TallClash.Put(place, 0, TallClash.PagesTop + 102, TallClash.Column, 94)),
            new ScreenObject("Rules")
            {
                Box = (0, y + 228, card, 48),
                Components = [new GlazedButton { Text = LocText.CLASH_RULES_TITLE }, new ClubClashOpenInfoDialogOnPage()],
            }.NotInTallDialog(),
        ],
    };

    /// <summary>
    /// Both arguments may be null. Without a club the emblem is 0 and the member count 0, so the
    /// whole minimum counts as missing.
    /// </summary>
    public void Show(ClashWaitingState? state, FullClubInfoForMembers? club)
    {
        // Comes before the early return, so that the view appears even when no requirements are
        // known.
        fade.FadeIn();
        emblem.Set(club?.BasicClubInfo?.EmblemData ?? 0);
        othersBattle.Active = storage.IsServerSideBattlePhaseNow;
        // Without requirements the rows keep the texts they had, while the emblem and the note
        // above are already up to date.
        if (state?.JoinRequirements is not { } needs) return;
        // Clamped at zero so that a surplus is no negative need: of 10 members, a club with 7
        // lacks 3 and a club with 12 lacks 0.
        int missingMembers = Math.Max(0, needs.MinPlayerCount - (club?.MemberList?.Count ?? 0));
        int missingWins = Math.Max(0, needs.RequiredQualificationWins - needs.QualificationWinsClubHasNow);
        // This text takes both the minimum and what is missing, the one for wins only what is
        // missing. A missing count of 0 is what marks a row as met.
        members.Show(Translator.T(LocKey.CLUB_CLASH_REQUIRED_MEMBERS, needs.MinPlayerCount, missingMembers), isMet: missingMembers == 0);
        wins.Show(Translator.T(LocKey.CLUB_CLASH_REQUIRED_WINS, missingWins), isMet: missingWins == 0);
    }

    public void Hide() => fade.FadeOut();

    /// <summary>
    /// Not a component itself; it groups the three components of a row that change, and lets Build
    /// hang them in the tree.
    /// </summary>
    private sealed class Requirement
    {
        private readonly Well ground = new();
        private readonly Label words = ClubLook.Words("", At.Left, Theme.Name);
        private readonly SignGraphic check = new() { Sign = Signs.Done, Ink = Theme.LeafDeep };

        /// <summary>
        /// The height is fixed at 114, and the callers' offsets depend on it: rows at y + 36 and y
        /// + 162 leave a gap of 12, and the second ends at y + 276, level with the rules button
        /// (228 + 48). The words keep 84 free on the left and 72 on the right for the two signs.
        /// </summary>
        public ScreenObject Build(float x, float y, float width, string sign) => new("Requirement")
        {
            Box = (x, y, width, 114), Components = [ground],
            Children =
            [
                new ScreenObject("Sign") { Place = (At.Left, 24, 0, 40, 40), Components = [new SignGraphic { Sign = sign }] }
                    .InTallDialog(static place => place.Place(At.Left, 12, 0, 32, 32)),
                new ScreenObject("Words") { Fill = new(84, 8, 72, 8), Components = [words] }
                    .InTallDialog(static place => place.Stretch(52, 6, 32, 6)),
                new ScreenObject("Met") { Place = (At.Right, -22, 0, 34, 34), Components = [check] }
                    .InTallDialog(static place => place.Place(At.Right, -5, 0, 26, 26)),
            ],
        };

        /// <summary>
        /// Tone and check mark follow the same flag and are both written at each call, so a row can
        /// turn from met to unmet and back.
        /// </summary>
        public void Show(string text, bool isMet) =>
            (words.Text, ground.Tone, check.SceneObject.Active) = (text, isMet ? Theme.Leaf : Theme.Lemon, isMet);
    }
}
