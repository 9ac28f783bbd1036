using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class PlayerProfileUI
{
    private const float Width = 980, Height = 612, Side = 28, Column = 280, Right = 340, RightWidth = Width - Right - 32;

    /// <summary>In a tall window, where the portrait stands beside the buttons, above all that the player has won.</summary>
    private const float TallColumn = TallSheet.Width - (2 * Side), TallNiche = 172, TallAction = (TallColumn - TallNiche - (2 * Gap)) / 2;

    private const float Gap = 12;

    public static ScreenObject Build()
    {
        var name = Writing.Line("", Theme.Title);
        var flag = Writing.Line("", Theme.Plain(32), At.Center);
        var portrait = new PlayerPicture { Ring = SKColors.White };
        var (statistics, shelves) = (ProfileStatistics.Build(), ProfileShelves.Build());
        statistics.Rect.Box(Right, 122, RightWidth, 148);
        shelves.Rect.Box(Right, 282, RightWidth, Height - 282 - Side);
        statistics.InTallDialog(Side, 334, TallColumn, 148);
        shelves.InTallDialog(static place => place.Stretch(Side, 492, Side, 20));
        var profile = new PlayerProfileUI
        {
            UserView = new UserView { AvatarImage = portrait, FlagImage = flag, UsernameText = name, OpensProfile = false },
            LevelSeal = new LevelSeal { TakesPointer = false },
            Coins = new Price { Thing = Things.Coin, Style = Theme.Round(22), IsCentred = true },
            Club = new ProfileClubLine(),
            Statistics = statistics.GetComponent<ProfileStatistics>()!, Shelves = shelves.GetComponent<ProfileShelves>()!,
            Content = new GroupAlpha { Alpha = 0, Interactable = false },
            LoadingSpinner = new ScreenObject("Loading") { Place = (At.Center, 0, 0, 64, 64), Components = [new Spinner()] },
            FrameTutorialHand = new TutorialHandController(),
            AvatarPreviewButton = new Button { TakesFocus = false },
            PhotoInvitation = new ScreenObject("AddPhoto")
            {
                Place = (At.BottomLeft, -10, -8, 48, 48),
                Children =
                [
                    new ScreenObject("ChoosePhoto")
                    {
                        Fill = new(0),
                        Components =
                        [
                            new GlazedButton { Sign = Signs.Picture }, new OpensDialog(UploadPhotoAvatarDialog.Path),
                            new EnableIfLocalUserDoesntUsePictureUrl(),
                        ],
                    },
                ],
            },
            AvatarEditorButton = new GlazedButton { Text = LocText.CUSTOMIZE_AVATAR_BUTTON, Sign = Signs.Smile, Kind = ButtonKind.Lemon },
            NameChangeButton = new GlazedButton { Sign = Signs.Pencil },
            CountryChangeButton = new GlazedButton { Text = LocText.CHANGE_COUNTRY_BUTTON, Sign = Signs.Flag },
            DiceRollStatsButton = new GlazedButton { Text = LocText.SETTINGS_DICE_ROLL_STATS, Sign = Signs.Die },
            RecentlyPlayedButton = new GlazedButton { Text = LocText.RECENTLY_PLAYED_HEADER, Sign = Signs.People },
            ReportButton = new GlazedButton { Text = LocText.REPORT_USER_BUTTON, Sign = Signs.Flag },
            CloseButton = new GlazedButton { Sign = Signs.Close },
        };
        var column = new ColumnLayout { Spacing = Gap, ExpandWidth = true };
        var list = new ColumnLayout { Spacing = Gap, ExpandWidth = true };
        var grid = new GridLayout { Columns = 2, CellSize = new(TallAction, 56), Spacing = new(Gap, Gap), Enabled = false };
        var actions = new ScreenObject("Actions")
        {
            Components = [list, grid, new TallDialog(isTall => (column.Enabled, list.Enabled, grid.Enabled) = (!isTall, !isTall, isTall))],
            Children =
            [
                Action("EditPortrait", profile.AvatarEditorButton), Action("ChangeCountry", profile.CountryChangeButton),
                Action("DiceStatistics", profile.DiceRollStatsButton),
                Action("RecentOpponents", profile.RecentlyPlayedButton),
                Action("AddFriend", profile.FriendButtons.AddFriendButton),
                Action("BlockPlayer", profile.FriendButtons.BlockButton),
                Action("ReportPlayer", profile.ReportButton),
            ],
        }.InTallDialog(TallNiche + Gap, 0, (2 * TallAction) + Gap, 204);
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("Profile")
        {
            Place = (At.Center, 0, 0, Width, Height),
            Components =
            [
                new Panel { Radius = Theme.DialogRadius }, profile, profile.UserView, profile.FriendButtons, new ReadingOrder(),
                new TallSheet(TallSheet.Width, 720, 900),
            ],
            Children =
            [
                new ScreenObject("Content")
                {
                    Fill = new(0), Components = [profile.Content],
                    Children =
                    [
                        new ScreenObject("Column")
                        {
                            Box = (Side, Side, Column, Height - (2 * Side)), Components = [column],
                            Children = [Niche(profile, portrait), actions],
                        }.InTallDialog(Side, 120, TallColumn, 204),
                        new ScreenObject("Flag") { Box = (Right, 28, 48, 52), Components = [flag] }.InTallDialog(Side, 28, 48, 52),
                        new ScreenObject("Name") { Box = (Right + 58, 26, Width - Right - 204, 56), Components = [name] }
                            .InTallDialog(Side + 58, 26, TallSheet.Width - Side - 204, 56),
                        new ScreenObject("ChangeName") { Box = (Width - 128, 28, 44, 44), Components = [profile.NameChangeButton] }
                            .InTallDialog(TallSheet.Width - 132, 26, 48, 48),
                        profile.Club.Build(Right + 4, 80).InTallDialog(Side + 4, 80, 520, 34),
                        statistics, shelves,
                    ],
                },
                profile.LoadingSpinner,
                new ScreenObject("Close")
                {
                    Box = (Width - 72, 28, 44, 44),
                    Components =
                    [
                        profile.CloseButton,
                        new TutorialFilterTag { FilterTag = TutorialTags.CLOSE_PROFILE_BUTTON_TAG },
                    ],
                    Children = [FingerRoom.Around(44, 44)],
                }.InTallDialog(TallSheet.Width - 72, 28, 44, 44),
                new ScreenObject("Hand") { Fill = new(0), Components = [profile.FrameTutorialHand] },
            ],
        });
    }

    /// <summary>It takes the room that the buttons below it leave.</summary>
    private static ScreenObject Niche(PlayerProfileUI profile, PlayerPicture portrait) => new ScreenObject("Niche")
    {
        Components = [new Niche(), new LayoutElement { PreferredHeight = 280, FlexibleHeight = 1 }],
        Children =
        [
            new ScreenObject("ProfilePortrait")
            {
                Place = (At.Center, 0, 16, 168, 168),
                Components = [portrait, new SetFrameWhenChangingAvatar(), profile.AvatarPreviewButton],
                Children =
                [
                    new ScreenObject("Level") { Place = (At.BottomRight, 12, -10, 64, 64), Components = [profile.LevelSeal] },
                    profile.PhotoInvitation.InTallDialog(static place => place.LocalScale = new(1.4f)),
                ],
            }.InTallDialog(static place => (place.LocalScale, place.AnchoredPosition) = (new Vector3(0.7f), new(0, 18))),
            new ScreenObject("Purse")
            {
                Place = (At.Bottom, 0, 14, 208, 42), Components = [new Panel { Radius = 21 }],
                Children = [new ScreenObject("Coins") { Fill = new(12, 0), Components = [profile.Coins] }],
            }.InTallDialog(static place => place.Place(At.Bottom, 0, 8, 156, 38)),
        ],
    }.InTallDialog(0, 0, TallNiche, 204);

    private static ScreenObject Action(string name, Button button) =>
        new(name) { Components = [button, new LayoutElement { PreferredHeight = 48, FlexibleHeight = 0 }] };
}
