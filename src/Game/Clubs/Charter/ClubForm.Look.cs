using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubForm
{
    private const float
        Column = 400, Left = Column + 36, Width = ClubLook.PageWidth - Left, Half = (Width - 24) / 2, Second = Left + Half + 24;

    private readonly TextBox
        nameField = new() { Hint = LocText.TAP_TO_WRITE, CharacterLimit = 20 },
        descriptionField = new() { Hint = LocText.TAP_TO_WRITE, CharacterLimit = 200, IsMultiline = true },
        levelField = new() { CharacterLimit = 3 };

    private readonly Tabs entryTabs = new() { Names = [LocText.OPEN, LocText.REQUEST_ONLY] };
    private readonly CheckBox invitesToggle = new() { Text = LocText.REVIEW_REQUESTS }, expelsToggle = new() { Text = LocText.EXPEL };
    private readonly GlazedButton emblemButton = new() { Text = LocText.SELECT_YOUR_EMBLEM, Sign = Signs.Pencil };
    private readonly ClubEmblemImage emblem = new();
    private readonly CountryButton country = new();
    private readonly ChargesFee fee = new();
    private readonly FadeInOut cover = new();

    public GlazedButton SubmitButton { get; } = new() { Kind = ButtonKind.Lemon };

    /// <summary>As large as a page of the club dialog.</summary>
    public ScreenObject Build(string submitText, bool canName)
    {
        (SubmitButton.Text, nameField.Interactable) = (submitText, canName);
        var price = fee.Build();
        price.Rect.Box(Second - 140, 488, 120, 40);
        return new ScreenObject("Form")
        {
            Fill = new(0), Components = [this],
            Children =
            [
                new ScreenObject("House")
                {
                    Box = (0, 0, Column, 464), Components = [new ClubHouseView { HouseAt = 0.52f, HouseSize = 230 }],
                },
                new ScreenObject("Emblem") { Box = ((Column - 180) / 2, 26, 180, 180), Components = [emblem] },
                new ScreenObject("ChooseEmblem") { Box = (30, 482, Column - 60, 52), Components = [emblemButton] },
                ClubLook.Field("ClubName", LocText.CLUB_NAME, (Left, 0, Width, 76), nameField),
                ClubLook.Field("Description", LocText.DESCRIPTION, (Left, 90, Width, 134), descriptionField),
                ClubLook.Field("Country", LocText.COUNTRY, (Left, 238, Half, 76), new GlazedButton(), country),
                ClubLook.Field("Level", LocText.MIN_PLAYER_LEVEL, (Second, 238, Half, 76), levelField),
                ClubLook.Field("Entry", LocText.CLUB_TYPE, (Left, 334, Half, 76), entryTabs),
                ClubLook.Field("Invites", LocText.OFFICER_POWERS, (Second, 334, Half, 68), invitesToggle),
                new ScreenObject("Expels") { Box = (Second, 404, Half, 40), Components = [expelsToggle] },
                price,
                new ScreenObject("Submit") { Box = (Second, 478, Half, 60), Components = [SubmitButton] },
                ClubLook.Cover(cover),
            ],
        };
    }
}
