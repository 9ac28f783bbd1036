using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubPanel
{
    private const float
        Column = 344, Right = Column + 32, RightWidth = ClubLook.PageWidth - Right, FactHeight = 62, Sill = 12,
        HouseAboveOffices = 276, HouseAlone = 338;

    private static readonly Template<TrophyPreviewButton> TrophyTemplate = new(BuildTrophy);

    private readonly ClubBasicRepView clubView = new()
    {
        NameText = Writing.Line("", Theme.Round(26)), Emblem = new ClubEmblemImage(), Flag = ClubLook.Flag(26),
    };

    private readonly Label
        descriptionText = ClubLook.Words("", At.TopLeft, Theme.Note with { LineHeight = 0.9f }),
        cannotJoinText = ClubLook.Words("", At.Center, Theme.Strong(19, Theme.TerracottaDeep)),
        membersText = Figure(), lastWeekRankText = Figure(), lastWeekCoinsText = Figure(), lastClashText = Figure();

    private readonly GlazedButton
        joinButton = new() { Kind = ButtonKind.Lemon },
        inviteButton = new() { Text = LocText.FRIEND_INVITE, Sign = Signs.AddPerson, Kind = ButtonKind.Lemon },
        applicationsButton = new() { Text = LocText.APPLICATIONS, Sign = Signs.Mail, Kind = ButtonKind.Bare },
        blacklistButton = new() { Text = LocText.BLOCKED_USERS, Sign = Signs.Barred, Kind = ButtonKind.Bare },
        editButton = new() { Text = LocText.CLUB_SETTINGS, Sign = Signs.Pencil, Kind = ButtonKind.Bare },
        leaveButton = new() { Text = LocText.LEAVE_CLUB, Sign = Signs.Exit, Kind = ButtonKind.Bare },
        disbandButton = new() { Text = LocText.DISBAND_BUTTON, Sign = Signs.Exit, Kind = ButtonKind.Bare };

    private readonly ClubClashRankView rankView = new();
    private readonly Button rankButton = new() { TakesFocus = false };
    private readonly Badge requestsBadge = new();
    private readonly ClubMemberList memberList = new();
    private readonly FadeInOut cover = new();

    /// <summary>On the sill before the house.</summary>
    private readonly ScreenObject trophyShelf = new("Trophies")
    {
        Place = (At.BottomLeft, 8, Sill / 2, 186, 60),
        Components = [new GridLayout { Columns = 3, CellSize = new(60, 58), Spacing = new(2, 0), Alignment = At.BottomLeft }],
    };

    private readonly ScreenObject noTrophies = new("NoTrophies")
    {
        Active = false, Place = (At.BottomLeft, 12, Sill + 8, 178, 58), Components = [new Panel { Radius = 14 }],
        Children =
        [
            new ScreenObject("Words")
            {
                Fill = new(10, 4), Components = [ClubLook.Words(LocText.CLUB_NO_TROPHIES, At.Center, Theme.Plain(15) with { LineHeight = 0.82f })],
            },
        ],
    };

    private readonly ClubHouseView houseView = new() { HouseAt = 0.75f, HasTree = false };
    private ScreenObject house = null!, about = null!;

    public ScreenObject Build()
    {
        house = new ScreenObject("House")
        {
            Box = (0, 0, Column, HouseAboveOffices), Components = [houseView],
            Children =
            [
                new ScreenObject("Emblem") { Box = (20, 14, 166, 166), Components = [clubView.Emblem!] },
                new ScreenObject("Sill")
                {
                    Place = (At.Bottom, 0, -Sill / 2, Column + 12, Sill), Components = [new Painted { Draw = PaintSill, Reach = 14 }],
                },
                trophyShelf, noTrophies,
            ],
        };
        about = new ScreenObject("About")
        {
            Box = (0, HouseAboveOffices + 14, Column, 130),
            Children =
            [
                new ScreenObject("Flag") { Box = (0, 0, 40, 38), Components = [clubView.Flag!] },
                new ScreenObject("ClubName") { Box = (46, 0, Column - 46, 38), Components = [clubView.NameText!] },
                new ScreenObject("Description") { Box = (4, 39, Column - 8, 88), Components = [descriptionText] },
            ],
        };
        ShareColumn(hasOffices: true);
        var members = memberList.Build(RightWidth);
        members.Rect.Box(Right, FactHeight + 8, RightWidth, ClubLook.PageHeight - FactHeight - 8);
        return new ScreenObject("ClubPage")
        {
            Active = false, Fill = new(0), Components = [this, clubView],
            Children =
            [
                house, about,
                new ScreenObject("Join") { Active = false, Box = (0, 480, Column, 60), Components = [joinButton] },
                new ScreenObject("CannotJoin") { Active = false, Box = (0, 480, Column, 60), Components = [cannotJoinText] },
                new ScreenObject("Invite") { Box = (0, 424, Column, 50), Components = [inviteButton] },
                new ScreenObject("Offices")
                {
                    Box = (0, 484, Column, 64),
                    Components = [new GridLayout { Columns = 2, CellSize = new(170, 30), Spacing = new(4, 4), Alignment = At.Top }],
                    Children =
                    [
                        new ScreenObject("Applications")
                        {
                            Components = [applicationsButton],
                            Children = [new ScreenObject("Count") { Place = (At.Right, -2, 0, 26, 26), Components = [requestsBadge] }],
                        },
                        new ScreenObject("Blacklist") { Components = [blacklistButton] },
                        new ScreenObject("Edit") { Components = [editButton] },
                        new ScreenObject("Leave") { Components = [leaveButton] },
                        new ScreenObject("Disband") { Components = [disbandButton] },
                    ],
                },
                Fact(0, 122, LocText.MEMBERS, membersText),
                Fact(122, 160, LocText.LAST_WEEK_RANKING_PLACE, lastWeekRankText),
                Fact(282, 170, LocText.LAST_WEEK_COINS, lastWeekCoinsText),
                Fact(452, 200, LocText.LAST_CLASH_POINTS_CLUB_DIALOG, lastClashText),
                new ScreenObject("ClashRank")
                {
                    Box = (ClubLook.PageWidth - 76, -6, 76, 76), Components = [rankView, rankButton],
                },
                members,
                ClubLook.Cover(cover),
            ],
        };
    }

    /// <summary>
    /// Where no offices stand below, the house is larger. Only heights change: the page may have been turned round for its language.
    /// </summary>
    private void ShareColumn(bool hasOffices)
    {
        float height = hasOffices ? HouseAboveOffices : HouseAlone;
        houseView.HouseSize = hasOffices ? 138 : 156;
        house.Rect.SizeDelta = house.Rect.SizeDelta with { Y = height };
        about.Rect.AnchoredPosition = about.Rect.AnchoredPosition with { Y = -height - 14 };
    }

    private static Label Figure() => Writing.Line("", Theme.Round(23), At.Center);

    /// <summary>Letters on the ground itself: the members are what matters here.</summary>
    private static ScreenObject Fact(float x, float width, string caption, Label figure) => new("Fact")
    {
        Box = (Right + x, 0, width, FactHeight),
        Children =
        [
            new ScreenObject("Figure") { Box = (4, 0, width - 8, 30), Components = [figure] },
            new ScreenObject("Caption")
            {
                Fill = new(4, 28, 4, 0), Components = [ClubLook.Words(caption, At.Center, Theme.Plain(15) with { LineHeight = 0.8f })],
            },
        ],
    };

    private static void PaintSill(SKCanvas canvas, SKSize size)
    {
        using var sill = Shape.Round(SKRect.Create(size), 6);
        canvas.Drop(sill, 5, 4, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(sill, SKColors.White, Theme.Well);
        canvas.Rim(sill, 1.5f, SKColors.White, Theme.Shadow.Alpha(0.12f));
    }

    private static ScreenObject BuildTrophy()
    {
        var trophy = new TrophyPreviewButton { QuantityText = Writing.Line("", Theme.Round(17, SKColors.White), At.Right), PreviewButton = new Button() };
        return new ScreenObject("Trophy")
        {
            Components =
            [
                new TrophyRenderSingleFrameUI(), trophy, trophy.PreviewButton, new GroupAlpha(),
                new FadeInOut { AllowDisablingSceneObject = false },
            ],
            Children = [new ScreenObject("Quantity") { Place = (At.Right, 5, 9, 40, 22), Components = [trophy.QuantityText] }],
        };
    }
}
