/*
 * Lays out a club's row for wide and tall windows and decides which of its texts are seen.
 * TallDialog calls ShowLines with the window's shape, and ShowNote calls it again when the text or
 * the invitation changes. Both rely on IsInvited, which is read from the refuse button, so that
 * button must be set before ShowNote runs.
 */
using Engine;
using Externals;

namespace Game;

public sealed partial class ClubSearchGetItem
{
    /// <summary>
    /// Also used by the search page to size the pinned copies and to place the lower one.
    /// </summary>
    public const float Height = 76;

    public static readonly Template<ClubSearchGetItem> Template = new(static () => new ClubSearchGetItem().Build());

    private readonly ClubBasicRepView clubView = new()
    {
        NameText = Writing.Line("", Theme.Round(20)), Emblem = new ClubEmblemImage(), Flag = ClubLook.Flag(22),
        Rank = new ClubClashRankView(),
    };

    private readonly Label membersText = Writing.Line("", Theme.Note), noteText = new() { Alignment = At.Left, MaxLines = 2 };
    private readonly GlazedButton actionButton = new(), refuseButton = new() { Sign = Signs.Close };
    private readonly Button panelButton = new() { FocusMark = FocusRing.Around(Theme.WellRadius) };
    private readonly Well tint = new();
    /// <summary>
    /// The shape last given to ShowLines, kept so that ShowNote can repeat the choice without
    /// knowing the window.
    /// </summary>
    private bool isTall;

    /// <summary>
    /// Tint and Refuse start inactive, so a row that is not yet filled does not count as invited.
    /// In a wide window the right side adds up: Action takes 12 + 212 = 224, Refuse reaches from
    /// 236 to 280, and Note stops at 290.
    /// </summary>
    public ScreenObject Build() => new("Club")
    {
        Components =
        [
            new RowGround { Margins = (84, 4) }, this, clubView, panelButton, new LayoutElement { PreferredHeight = Height },
            new ReadingOrder(), new TallDialog(ShowLines),
        ],
        Children =
        [
            new ScreenObject("Tint") { Active = false, Fill = new(0, 1, 0, 2), Components = [tint] },
            new ScreenObject("Emblem") { Place = (At.Left, 14, 1, 58, 58), Components = [clubView.Emblem!] },
            new ScreenObject("Flag") { Box = (84, 10, 32, 30), Components = [clubView.Flag!] },
            new ScreenObject("ClubName") { Box = (122, 10, 250, 30), Components = [clubView.NameText!] }.InTallDialog(122, 10, 222, 30),
            new ScreenObject("Members") { Box = (88, 40, 284, 24), Components = [membersText] }.InTallDialog(88, 40, 200, 24),
            new ScreenObject("Rank") { Place = (At.Left, 380, 1, 52, 52), Components = [clubView.Rank!] }.NotInTallDialog(),
            new ScreenObject("Note") { Fill = new(452, 6, 290, 6), Components = [noteText] }.InTallDialog(88, 36, 204, 40),
            new ScreenObject("Refuse") { Active = false, Place = (At.Right, -236, 2, 44, 44), Components = [refuseButton], Children = [FingerRoom.Around(44, 44)] }
                .InTallDialog(static place => place.Place(At.Right, -182, 2, 44, 44)),
            new ScreenObject("Action") { Place = (At.Right, -12, 2, 212, 46), Components = [actionButton] }
                .InTallDialog(static place => place.Place(At.Right, -8, 2, 166, 50)),
            panelButton.FocusMark!,
        ],
    };

    /// <summary>
    /// An invitation sets the style of the text, but a request of the player's own decides the
    /// tint: a club with both is shown in Sea.
    /// </summary>
    private void ShowNote(string text, bool isInvited, bool isAsked)
    {
        (noteText.Text, noteText.Style) = (text, isInvited ? Theme.Strong(17, Theme.BloomDeep) : Theme.Plain(15));
        (tint.Tone, tint.SceneObject.Active) = (isAsked ? Theme.Sea : Theme.Bloom, isAsked || isInvited);
        ShowLines(isTall);
    }

    /// <summary>A tall window has room for one line below the name: who has invited the player, or how many members there are.</summary>
    private void ShowLines(bool tall)
    {
        isTall = tall;
        // Members and Note overlap in a tall window, at 40 to 64 and 36 to 76, so one of them is
        // turned off: invited shows the note, otherwise the member count shows and the description
        // is hidden. A wide window shows both.
        noteText.Enabled = !isTall || IsInvited;
        membersText.Enabled = !(isTall && IsInvited);
    }
}
