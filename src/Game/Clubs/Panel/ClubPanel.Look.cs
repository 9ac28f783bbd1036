using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubPanel
{
    private const float Column = 344, Right = Column + 28, RightWidth = ClubLook.PageWidth - Right, FactHeight = 76;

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
        applicationsButton = new() { Text = LocText.APPLICATIONS }, blacklistButton = new() { Text = LocText.BLOCKED_USERS },
        editButton = new() { Text = LocText.CLUB_SETTINGS }, leaveButton = new() { Text = LocText.LEAVE_CLUB },
        disbandButton = new() { Text = LocText.DISBAND_BUTTON };

    private readonly ClubClashRankView rankView = new();
    private readonly Button rankButton = new() { TakesFocus = false };
    private readonly Badge requestsBadge = new();
    private readonly ClubMemberList memberList = new();
    private readonly FadeInOut cover = new();

    private readonly ScreenObject trophyShelf = new("Trophies")
    {
        Fill = new(8, 2), Components = [new GridLayout { CellSize = new(96, 60), Spacing = new(8, 0), Alignment = At.Center }],
    };

    private readonly ScreenObject noTrophies = new("NoTrophies")
    {
        Active = false, Fill = new(12, 4), Components = [ClubLook.Words(LocText.CLUB_NO_TROPHIES, At.Center, Theme.Note)],
    };

    private readonly ClubHouseView houseView = new();
    private ScreenObject house = null!, emblem = null!, about = null!;

    public ScreenObject Build()
    {
        house = new ScreenObject("House") { Components = [houseView] };
        emblem = new ScreenObject("Emblem") { Components = [clubView.Emblem!] };
        about = new ScreenObject("About")
        {
            Children =
            [
                new ScreenObject("Flag") { Box = (0, 0, 40, 38), Components = [clubView.Flag!] },
                new ScreenObject("ClubName") { Box = (46, 0, Column - 46, 38), Components = [clubView.NameText!] },
                new ScreenObject("Description") { Box = (4, 40, Column - 8, 94), Components = [descriptionText] },
                new ScreenObject("Shelf")
                {
                    Box = (0, 138, Column, 66), Components = [new Well { Tone = Theme.Lemon }], Children = [trophyShelf, noTrophies],
                },
            ],
        };
        ShareColumn(hasOffices: true);
        var members = memberList.Build(RightWidth);
        members.Rect.Box(Right, FactHeight + 12, RightWidth, ClubLook.PageHeight - FactHeight - 12);
        return new ScreenObject("ClubPage")
        {
            Active = false, Fill = new(0), Components = [this, clubView],
            Children =
            [
                house, emblem, about,
                new ScreenObject("Join") { Active = false, Box = (0, 480, Column, 60), Components = [joinButton] },
                new ScreenObject("CannotJoin") { Active = false, Box = (0, 480, Column, 60), Components = [cannotJoinText] },
                new ScreenObject("Invite") { Box = (0, 388, Column, 50), Components = [inviteButton] },
                new ScreenObject("Offices")
                {
                    Box = (0, 450, Column, 94),
                    Components = [new GridLayout { Columns = 2, CellSize = new(168, 42), Spacing = new(8, 8), Alignment = At.Top }],
                    Children =
                    [
                        new ScreenObject("Applications")
                        {
                            Components = [applicationsButton],
                            Children = [new ScreenObject("Count") { Place = (At.TopRight, 4, 8, 26, 26), Components = [requestsBadge] }],
                        },
                        new ScreenObject("Blacklist") { Components = [blacklistButton] },
                        new ScreenObject("Edit") { Components = [editButton] },
                        new ScreenObject("Leave") { Components = [leaveButton] },
                        new ScreenObject("Disband") { Components = [disbandButton] },
                    ],
                },
                Fact(0, 128, LocText.MEMBERS, membersText),
                Fact(136, 150, LocText.LAST_WEEK_RANKING_PLACE, lastWeekRankText),
                Fact(294, 170, LocText.LAST_WEEK_COINS, lastWeekCoinsText),
                Fact(472, 186, LocText.LAST_CLASH_POINTS_CLUB_DIALOG, lastClashText),
                new ScreenObject("ClashRank")
                {
                    Box = (ClubLook.PageWidth - FactHeight, 0, FactHeight, FactHeight), Components = [rankView, rankButton],
                },
                members,
                ClubLook.Cover(cover),
            ],
        };
    }

    /// <summary>Where no offices stand below, the house is larger.</summary>
    private void ShareColumn(bool hasOffices)
    {
        float height = hasOffices ? 164 : 256, pennant = height * 0.66f;
        houseView.HouseSize = hasOffices ? 128 : 176;
        house.Rect.Box(0, 0, Column, height);
        emblem.Rect.Box(98 - (pennant / 2), height * 0.14f, pennant, pennant);
        about.Rect.Box(0, height + 8, Column, 204);
    }

    private static Label Figure() => Writing.Line("", Theme.Round(23), At.Center);

    private static ScreenObject Fact(float x, float width, string caption, Label figure) => new("Fact")
    {
        Box = (Right + x, 0, width, FactHeight), Components = [new Well { Tone = Theme.Sea }],
        Children =
        [
            new ScreenObject("Figure") { Box = (8, 6, width - 16, 32), Components = [figure] },
            new ScreenObject("Caption")
            {
                Fill = new(4, 36, 4, 4), Components = [ClubLook.Words(caption, At.Center, Theme.Plain(15) with { LineHeight = 0.8f })],
            },
        ],
    };

    private static ScreenObject BuildTrophy()
    {
        var trophy = new TrophyPreviewButton { QuantityText = Writing.Line("", Theme.Round(17), At.Right), PreviewButton = new Button() };
        return new ScreenObject("Trophy")
        {
            Components =
            [
                new TrophyRenderSingleFrameUI(), trophy, trophy.PreviewButton, new GroupAlpha(),
                new FadeInOut { AllowDisablingSceneObject = false },
            ],
            Children = [new ScreenObject("Quantity") { Place = (At.BottomRight, 0, 2, 40, 22), Components = [trophy.QuantityText] }],
        };
    }
}
