/*
 * Shows one person with a main button, an optional second button and a menu of further choices.
 * Build, run through Template, lays the parts out and adds the row itself as a component. The
 * owner of the list then calls Set for the person and Offer for the main button, and either
 * OfferToo or ShowClub for the space beside it. Follow redraws the second button when the window
 * changes between wide and tall.
 */
using DataMainServer;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Somebody before the club's door, with what can be done about him: the usual on its buttons, the rest at a touch.</summary>
public sealed class ClubUserRow : Component
{
    public const float Height = 72;

    public static readonly Template<ClubUserRow> Template = new(Build);

    private readonly UserView user = new()
    {
        AvatarImage = new PlayerPicture(), FlagImage = ClubLook.Flag(), UsernameText = Writing.Line("", Theme.Name),
        LevelText = Writing.Line("", Theme.Note), CoinsText = Writing.Line("", Theme.Note), OpensProfile = false,
    };

    private readonly DisplayTooltipWithOptionsOnTouch options = new();
    private readonly ClubEmblemImage emblem = new();
    private readonly Label clubText = Writing.Line("", Theme.Note);
    /// <summary>
    /// Kept apart from the button, whose own text is emptied in a tall window and has to be
    /// restored in a wide one.
    /// </summary>
    private string secondText = "";
    private bool isTall;

    /// <summary>
    /// Open to the dialogs, so that they can switch it off after an answer, as the join requests do
    /// after a block.
    /// </summary>
    public GlazedButton MainButton { get; } = new() { Kind = ButtonKind.Sea };

    /// <summary>Hidden until it is given a deed.</summary>
    public GlazedButton SecondButton { get; } = new();

    public void Set(UserRep userRep, params OptionButtonItem.OptionData[] choices)
    {
        SceneObject.Name = $"Row {userRep.Name}";
        user.Show(userRep);
        // The same choices are given at each touch; they are fixed when the row is set.
        options.Set(() => choices);
    }

    /// <param name="text">Without a deed, the reason why nothing can be done.</param>
    /// <param name="deed">Null disables the button.</param>
    public void Offer(string text, Action? deed)
    {
        (MainButton.Text, MainButton.Interactable) = (text, deed is not null);
        // Deeds add up: a second Offer on the same row would leave both to run at one click.
        // Adding null changes nothing.
        MainButton.Clicked += deed;
    }

    /// <summary>
    /// Shows the button, which Build leaves inactive, and adds the deed to its clicks, so it is
    /// meant to be called once per row.
    /// </summary>
    public void OfferToo(string text, Action deed)
    {
        (secondText, SecondButton.SceneObject.Active) = (text, true);
        SecondButton.Clicked += deed;
        // The word has so far only been stored. Follow puts it on the button, or the sign instead,
        // by the layout last reported.
        Follow(isTall);
    }

    /// <summary>In the place of the second button.</summary>
    public void ShowClub(BasicUserClubInfoRep? club)
    {
        (clubText.Text, emblem.SceneObject.Active) = (club?.ClubName ?? LocText.NO_CLUB, club is not null);
        // The 0 for a missing club is not seen, as the emblem has just been hidden.
        emblem.Set(club?.EmblemData ?? 0);
    }

    /// <summary>A tall window has no room for the word of the second button.</summary>
    private void Follow(bool tall)
    {
        isTall = tall;
        (SecondButton.Text, SecondButton.Sign) = isTall ? ("", Signs.Close) : (secondText, "");
    }

    /// <summary>
    /// The club's name and the second button share the offset of -200, so a row can use one of
    /// them. The main button, 182 wide at -6, reaches to -188 and leaves a gap of 12 before them.
    /// In a tall window it is 150 wide at -4, and the second button follows at -162, 8 further on.
    /// </summary>
    private static ScreenObject Build()
    {
        var row = new ClubUserRow();
        return new ScreenObject("Row")
        {
            Components =
            [
                new RowGround { Margins = (72, 4) }, row, row.user, row.options, new LayoutElement { PreferredHeight = Height },
                new ReadingOrder(), new TallDialog(row.Follow),
            ],
            Children =
            [
                new ScreenObject("Portrait") { Place = (At.Left, 8, 0, 52, 52), Components = [row.user.AvatarImage!] },
                new ScreenObject("Flag") { Box = (70, 8, 34, 30), Components = [row.user.FlagImage!] },
                new ScreenObject("Name") { Box = (108, 8, 250, 30), Components = [row.user.UsernameText!] }.InTallDialog(108, 8, 190, 30),
                new ScreenObject("Level") { Box = (74, 38, 110, 24), Components = [row.user.LevelText!] },
                new ScreenObject("Coin") { Box = (190, 40, 20, 20), Components = [new ThingGraphic { HasShadow = false }] },
                new ScreenObject("Coins") { Box = (216, 38, 140, 24), Components = [row.user.CoinsText!] }.InTallDialog(216, 38, 84, 24),
                new ScreenObject("Emblem") { Active = false, Place = (At.Right, -376, 0, 36, 36), Components = [row.emblem] }.NotInTallDialog(),
                new ScreenObject("Club") { Place = (At.Right, -200, 0, 168, 40), Components = [row.clubText] }.NotInTallDialog(),
                new ScreenObject("Second") { Active = false, Place = (At.Right, -200, 2, 150, 44), Components = [row.SecondButton] }
                    .InTallDialog(static place => place.Place(At.Right, -162, 2, 54, 53)),
                new ScreenObject("Main") { Place = (At.Right, -6, 2, 182, 44), Components = [row.MainButton] }
                    .InTallDialog(static place => place.Place(At.Right, -4, 2, 150, 53)),
            ],
        };
    }
}
