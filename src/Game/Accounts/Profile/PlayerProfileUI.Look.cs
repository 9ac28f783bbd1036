using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class PlayerProfileUI
{
    private const float Width = 980, Height = 612, Side = 28, Column = 280, Right = 340, RightWidth = Width - Right - 32;

    /// <summary>At a table in a tall window: who it is, and what can be done.</summary>
    private const float FoldedWidth = 520, FoldedColumn = 400;

    public static ScreenObject Build()
    {
        bool isFolded = World.Current.Find<GameAspectRatioHandler>()?.Arrangement.IsTall ?? false;
        float width = isFolded ? FoldedWidth : Width, wordsLeft = isFolded ? Side : Right;
        var name = Writing.Line("", Theme.Title);
        var flag = Writing.Line("", Theme.Plain(32), At.Center);
        var portrait = new PlayerPicture { Ring = SKColors.White };
        var (statistics, shelves) = (ProfileStatistics.Build(), ProfileShelves.Build());
        statistics.Rect.Box(Right, 122, RightWidth, 148);
        shelves.Rect.Box(Right, 282, RightWidth, Height - 282 - Side);
        if (isFolded) statistics.Rect.LocalScale = shelves.Rect.LocalScale = Vector3.Zero;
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
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("Profile")
        {
            Place = (At.Center, 0, 0, width, Height),
            Components = [new Panel { Radius = Theme.DialogRadius }, profile, profile.UserView, profile.FriendButtons, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Content")
                {
                    Fill = new(0), Components = [profile.Content],
                    Children =
                    [
                        new ScreenObject("Column")
                        {
                            Box = isFolded
                                ? ((FoldedWidth - FoldedColumn) / 2, 126, FoldedColumn, Height - 126 - Side)
                                : (Side, Side, Column, Height - (2 * Side)),
                            Components = [new ColumnLayout { Spacing = 12, ExpandWidth = true }],
                            Children =
                            [
                                Niche(profile, portrait),
                                Action("EditPortrait", profile.AvatarEditorButton), Action("ChangeCountry", profile.CountryChangeButton),
                                Action("DiceStatistics", profile.DiceRollStatsButton),
                                Action("RecentOpponents", profile.RecentlyPlayedButton),
                                Action("AddFriend", profile.FriendButtons.AddFriendButton),
                                Action("BlockPlayer", profile.FriendButtons.BlockButton),
                                Action("ReportPlayer", profile.ReportButton),
                            ],
                        },
                        new ScreenObject("Flag") { Box = (wordsLeft, 28, 48, 52), Components = [flag] },
                        new ScreenObject("Name") { Box = (wordsLeft + 58, 26, width - wordsLeft - 204, 56), Components = [name] },
                        new ScreenObject("ChangeName") { Box = (width - 128, 28, 44, 44), Components = [profile.NameChangeButton] },
                        profile.Club.Build(wordsLeft + 4, 80),
                        statistics, shelves,
                    ],
                },
                profile.LoadingSpinner,
                new ScreenObject("Close")
                {
                    Box = (width - 72, 28, 44, 44),
                    Components =
                    [
                        profile.CloseButton,
                        new TutorialFilterTag { FilterTag = TutorialTags.CLOSE_PROFILE_BUTTON_TAG },
                    ],
                    Children = [FingerRoom.Around(44, 44)],
                },
                new ScreenObject("Hand") { Fill = new(0), Components = [profile.FrameTutorialHand] },
            ],
        });
    }

    /// <summary>It takes the room that the buttons below it leave.</summary>
    private static ScreenObject Niche(PlayerProfileUI profile, PlayerPicture portrait) => new("Niche")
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
                    profile.PhotoInvitation,
                ],
            },
            new ScreenObject("Purse")
            {
                Place = (At.Bottom, 0, 14, 208, 42), Components = [new Panel { Radius = 21 }],
                Children = [new ScreenObject("Coins") { Fill = new(12, 0), Components = [profile.Coins] }],
            },
        ],
    };

    private static ScreenObject Action(string name, Button button) =>
        new(name) { Components = [button, new LayoutElement { PreferredHeight = 48, FlexibleHeight = 0 }] };
}
