/*
 * Lays out a member's row and holds the small methods that write to it. Build creates the item and
 * places its labels, wells and buttons, which are fields so that they can be changed later. Set
 * reaches them through ShowScore, ShowRole and ShowNote, while Tint is for the owner of the list.
 * The strip at the right edge belongs to friendship; where that is not shown, WidenOverButton
 * moves the score into it.
 */
using Engine;
using Externals;
using SkiaSharp;

namespace Game;

public sealed partial class ClubMemberItem
{
    public static readonly Template<ClubMemberItem> Template = new(Build);

    /// <summary>
    /// ButtonLane is the strip at the right for the friend button or the word in its place. The
    /// score and its unit are placed from it, at -130 and -100, so a change here moves them along.
    /// </summary>
    private const float Height = 60, ButtonLane = 96;

    private readonly UserView userView = new()
    {
        AvatarImage = new PlayerPicture(), FlagImage = ClubLook.Flag(22), UsernameText = Writing.Line("", Theme.Name), OpensProfile = false,
    };

    private readonly Label
        numberText = Writing.Line("", Theme.Body, At.Center), noteText = Writing.Line("", Theme.Plain(15)),
        roleText = Writing.Line("", Theme.Strong(15), At.Center), scoreText = Writing.Line("", Theme.Number, At.Right);

    private readonly Well role = new() { Radius = 14 }, tint = new() { Radius = 14 };
    private readonly ThingGraphic scoreThing = new() { HasShadow = false };
    private readonly GlazedButton addFriendButton = new() { Sign = Signs.AddPerson };
    /// <summary>
    /// Shares the strip with addFriendButton. ShowFriendship shows the button when this text is
    /// empty.
    /// </summary>
    private readonly Label friendText = Writing.Line("", Theme.Plain(15), At.Center);
    private readonly DisplayTooltipWithOptionsOnTouch options = new();

    /// <summary>Lays the row on a breath of colour: the player's own, or one who has long been away.</summary>
    public void Tint(SKColor tone) => (tint.Tone, tint.SceneObject.Active) = (tone, true);

    /// <summary>
    /// The friend button is centred on the word it replaces: the word, 88 wide at -4, has its
    /// middle at -48, and so has the button, 44 wide at -26.
    /// </summary>
    private static ScreenObject Build()
    {
        var row = new ClubMemberItem();
        return new ScreenObject("Member")
        {
            Components =
            [
                new RowGround { Margins = (104, 4) }, row, row.userView, row.options, new LayoutElement { PreferredHeight = Height },
                new ReadingOrder(),
            ],
            Children =
            [
                new ScreenObject("Tint") { Active = false, Fill = new(0, 2, 0, 3), Components = [row.tint] },
                new ScreenObject("Number") { Place = (At.Left, 4, 0, 44, 30), Components = [row.numberText] },
                new ScreenObject("Portrait") { Place = (At.Left, 52, 0, 44, 44), Components = [row.userView.AvatarImage!] },
                new ScreenObject("Flag") { Box = (102, 5, 32, 28), Components = [row.userView.FlagImage!] },
                new ScreenObject("Name") { Box = (138, 5, 226, 28), Components = [row.userView.UsernameText!] }
                    .InTallDialog(138, 5, 162, 28),
                new ScreenObject("Note") { Box = (106, 32, 258, 22), Components = Small(row.noteText) }.InTallDialog(106, 32, 92, 22),
                new ScreenObject("Role")
                {
                    Place = (At.Left, 372, 0, 104, 28), Components = [row.role],
                    Children = [new ScreenObject("Words") { Fill = new(6, 0), Components = Small(row.roleText) }],
                }.InTallDialog(204, 34, 96, 22),
                new ScreenObject("Score") { Place = (At.Right, -ButtonLane - 34, 0, 112, 32), Components = [row.scoreText] },
                new ScreenObject("Unit") { Place = (At.Right, -ButtonLane - 4, 0, 24, 24), Components = [row.scoreThing] },
                new ScreenObject("Friendship") { Place = (At.Right, -4, 0, ButtonLane - 8, 30), Components = Small(row.friendText) },
                new ScreenObject("AddFriend")
                {
                    Place = (At.Right, -26, 2, 44, 40), Components = [row.addFriendButton], Children = [FingerRoom.Around(44, 40)],
                },
            ],
        };

        static Component[] Small(Label words) => [words, TallDialog.Letters(words, 16)];
    }

    private void ShowScore(string score, bool isClashPoints) =>
        (scoreText.Text, scoreThing.Thing) = (score, isClashPoints ? ClashThings.Point : Things.Coin);

    /// <summary>
    /// Without text the whole well is hidden, not just the word. A plain member has an empty role
    /// and so gets no plate, while one who has left the club gets one that says so.
    /// </summary>
    private void ShowRole(string text, SKColor color) =>
        (roleText.Text, role.Tone, role.SceneObject.Active) = (text, color, text.Length > 0);

    /// <summary>
    /// The size is read back from the present style, so one set after the label was made survives
    /// the change between online and offline.
    /// </summary>
    private void ShowNote(string text, bool isOnline) =>
        (noteText.Text, noteText.Style) =
            (text, isOnline ? Theme.Strong(noteText.Style.Size, Theme.LeafDeep) : Theme.Plain(noteText.Style.Size));

    /// <summary>
    /// Moves both parts by 96 - 8 = 88, from -130 and -100 to -42 and -12, or the other way where
    /// reading runs from the right. The step is added to where they stand, so it must run once per
    /// row: a second call would move them by 88 again.
    /// </summary>
    private void WidenOverButton()
    {
        foreach (var part in (Component[])[scoreText, scoreThing])
            part.Rect.AnchoredPosition += new System.Numerics.Vector2((ButtonLane - 8) * (Reading.IsFromRight ? -1 : 1), 0);
    }
}
