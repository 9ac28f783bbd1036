/*
 * Lays out the club page: the house with emblem and trophies, the club's name and words, four
 * figures, the member list and the buttons. Build makes the tree from components held in fields,
 * which Show fills once a club is loaded, so Build has to run first. When the window turns tall or
 * back, Fold moves the parts of the head to their other places, and ShareHeights then sets the
 * heights that depend on the description and on whether the player has offices here.
 */
using System.Numerics;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

public sealed partial class ClubPanel
{
    /// <summary>
    /// The right column starts at 344 + 32 = 376. With offices the house is 276 high and the text
    /// begins 14 below it, at 290, which leaves room for the invite button at 424 and the offices
    /// at 484. Without them the house gets 338, the text begins at 352, and the description ends at
    /// 352 + 39 + 88 = 479, just above the join button at 480. Check these sums when one of the
    /// heights changes.
    /// </summary>
    private const float
        Column = 344, Right = Column + 32, RightWidth = ClubLook.PageWidth - Right, FactHeight = 62, Sill = 12,
        HouseAboveOffices = 276, HouseAlone = 338;

    /// <summary>In a tall window, where the house stands beside the name, above the members. Below them is a row of buttons.</summary>
    private const float
        TallWidth = TallSheet.Width - 48, TallHouse = 232, TallAbout = TallHouse + 22,
        TallAboutWidth = TallWidth - ScrollList.Lane - TallAbout, TallFact = TallAboutWidth / 2, TallWords = 94, TallFoot = 54;

    /// <summary>Of the smallest letters, in the place of the club's own words. A leader may write more.</summary>
    private const int MostWordLines = 5;

    /// <summary>
    /// Three across with gaps of 2 take 184 of the shelf's 186. Fold shrinks the cell to 44 by 46
    /// for the narrower house of a tall window, where three take 136.
    /// </summary>
    private static readonly Vector2 TrophySize = new(60, 58);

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

    private readonly GridLayout trophyGrid = new() { Columns = 3, CellSize = TrophySize, Spacing = new(2, 0), Alignment = At.BottomLeft };

    /// <summary>On the sill before the house.</summary>
    private readonly ScreenObject trophyShelf = new("Trophies") { Place = (At.BottomLeft, 8, Sill / 2, 186, 60) };

    private readonly ScreenObject noTrophies = BuildTrophyNote();

    private readonly ClubHouseView houseView = new() { HouseAt = 0.75f, HasTree = false };
    private readonly LayoutElement headHeight = new();
    private readonly Badge menuBadge = new();
    private readonly DisplayTooltipWithOptionsOnTouch menu = new();
    private ScreenObject house = null!, about = null!, facts = null!, officeButtons = null!, menuButton = null!;
    /// <summary>
    /// Pairs each part of the head that moves with the call that gives it its tall place. It is
    /// empty until Build has run.
    /// </summary>
    private (OtherPlace Place, Action<RectTransform> Put)[] headParts = [];
    /// <summary>
    /// ShowButtons sets hasOffices and Fold sets isTall. After a change to either, ShareHeights and
    /// ShowMenu must both run, for each of them reads both flags.
    /// </summary>
    private bool hasOffices, isTall;

    public ScreenObject Build()
    {
        // The grid joins its shelf here because a field's initializer cannot refer to another
        // instance field.
        trophyShelf.AddComponent(trophyGrid);
        descriptionText.MaxLines = MostWordLines;
        house = new ScreenObject("House")
        {
            Box = (0, 0, Column, HouseAboveOffices), Components = [houseView],
            Children =
            [
                new ScreenObject("Emblem") { Box = (20, 14, 166, 166), Components = [clubView.Emblem!] }.InTallDialog(8, 12, 136, 136),
                new ScreenObject("Sill")
                {
                    Place = (At.Bottom, 0, -Sill / 2, Column + 12, Sill), Components = [new Painted { Draw = PaintSill, Reach = 14 }],
                }.InTallDialog(static place => place.Place(At.Bottom, 0, -Sill / 2, TallHouse + 12, Sill)),
                trophyShelf, noTrophies,
            ],
        };
        var description = new ScreenObject("Description") { Box = (4, 39, Column - 8, 88), Components = [descriptionText] };
        about = new ScreenObject("About")
        {
            Box = (0, HouseAboveOffices + 14, Column, 130),
            Children =
            [
                new ScreenObject("Flag") { Box = (0, 0, 40, 38), Components = [clubView.Flag!] },
                new ScreenObject("ClubName") { Box = (46, 0, Column - 46, 38), Components = [clubView.NameText!] }
                    .InTallDialog(46, 0, TallAboutWidth - 46, 38),
                description,
            ],
        };
        // The container fills the whole head, so each fact adds the right column's offset itself:
        // the second stands at 376 + 122 = 498. In a tall window the container moves beside the
        // house, and the facts form two rows of two, counted from its own left edge.
        facts = new ScreenObject("Facts")
        {
            Fill = new(0),
            Children =
            [
                Fact(0, 122, LocText.MEMBERS, membersText).InTallDialog(0, 0, TallFact, FactHeight),
                Fact(122, 160, LocText.LAST_WEEK_RANKING_PLACE, lastWeekRankText).InTallDialog(TallFact, 0, TallFact, FactHeight),
                Fact(282, 170, LocText.LAST_WEEK_COINS, lastWeekCoinsText).InTallDialog(0, FactHeight, TallFact, FactHeight),
                Fact(452, 200, LocText.LAST_CLASH_POINTS_CLUB_DIALOG, lastClashText).InTallDialog(TallFact, FactHeight, TallFact, FactHeight),
            ],
        };
        // The house's height and the top of the facts are only a start, since they depend on how
        // high the description turns out. ShareHeights overwrites them once Fold has placed the
        // parts.
        headParts =
        [
            (new(house.Rect), static place => place.Box(6, 0, TallHouse, HouseAboveOffices)),
            (new(about.Rect), static place => place.Box(TallAbout, 0, TallAboutWidth, 40 + TallWords)),
            (new(description.Rect), static place => place.Box(4, 39, TallAboutWidth - 4, TallWords)),
            (new(facts.Rect), static place => place.Box(TallAbout, 0, TallAboutWidth, 2 * FactHeight)),
        ];
        // The player's rank is not known yet, so this gives the house its larger height in place
        // of the one boxed above. House and about must exist by now.
        ShareHeights();
        var head = new ScreenObject("Head")
        {
            Fill = new(0), Components = [headHeight],
            Children =
            [
                house, about, facts,
                new ScreenObject("ClashRank")
                {
                    Box = (ClubLook.PageWidth - 76, -6, 76, 76), Components = [rankView, rankButton],
                }.InTallDialog(TallHouse - 76, 24, 72, 72),
            ],
        };
        // The member list is handed the head so that in a tall window it can take it into its own
        // scrolled content. Otherwise the head stays a child of the page.
        var members = memberList.Build(RightWidth, head);
        members.Rect.Box(Right, FactHeight + 8, RightWidth, ClubLook.PageHeight - FactHeight - 8);
        // Join and CannotJoin share one place, because ShowJoinButton shows one or the other. In a
        // tall window the invite button leaves 54 + 22 = 76 free at its right: 64 for the menu
        // button and a gap of 12.
        return new ScreenObject("ClubPage")
        {
            Active = false, Fill = new(0), Components = [this, clubView, new TallDialog(Fold)],
            Children =
            [
                head,
                new ScreenObject("Join") { Active = false, Box = (0, 480, Column, 60), Components = [joinButton] }.InTallDialog(PutAtFoot),
                new ScreenObject("CannotJoin") { Active = false, Box = (0, 480, Column, 60), Components = [cannotJoinText] }
                    .InTallDialog(PutAtFoot),
                new ScreenObject("Invite") { Box = (0, 424, Column, 50), Components = [inviteButton] }
                    .InTallDialog(static place => place.Place(At.BottomLeft, 0, 0, TallWidth - TallFoot - 22, TallFoot)),
                menuButton = new ScreenObject("OfficesMenu")
                {
                    Active = false, Place = (At.BottomRight, 0, 0, TallFoot + 10, TallFoot),
                    Components = [new GlazedButton { Sign = Signs.Menu }, menu],
                    Children = [new ScreenObject("Count") { Place = (At.TopRight, 6, 6, 26, 26), Components = [menuBadge] }],
                },
                officeButtons = new ScreenObject("Offices")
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
                members.InTallDialog(static place => place.Stretch(0, 0, 0, TallFoot + 12)),
                ClubLook.Cover(cover),
            ],
        };
    }

    /// <summary>
    /// Where no offices stand below, the house is larger; in a tall window all is as high as the club's description needs. Only heights
    /// change: the page may have been turned round for its language.
    /// </summary>
    private void ShareHeights()
    {
        if (isTall)
        {
            // The facts follow the description, whose height is held between 38 and 94. One that
            // is 60 high puts them at 46 + 60 = 106 and ends the head at 106 + 124 = 230; the
            // house then gets 218, which leaves 12 for its sill. The same end becomes the head's
            // preferred height in the scrolled list, where the tabs come after it.
            float factsTop = 46 + Math.Clamp(descriptionText.PreferredHeight, 38, TallWords), end = factsTop + (2 * FactHeight);
            houseView.HouseSize = 96;
            house.Rect.SizeDelta = house.Rect.SizeDelta with { Y = end - Sill };
            facts.Rect.AnchoredPosition = facts.Rect.AnchoredPosition with { Y = -factsTop };
            headHeight.PreferredHeight = end;
            return;
        }
        // Y grows upwards, so a place further down is negative: with offices the text lies at -276
        // - 14 = -290, without them at -352.
        float height = hasOffices ? HouseAboveOffices : HouseAlone;
        houseView.HouseSize = hasOffices ? 138 : 156;
        house.Rect.SizeDelta = house.Rect.SizeDelta with { Y = height };
        about.Rect.AnchoredPosition = about.Rect.AnchoredPosition with { Y = -height - 14 };
    }

    /// <summary>
    /// The full width is free for joining or the reason against it, as the menu button at the right
    /// is shown to members only.
    /// </summary>
    private static void PutAtFoot(RectTransform place) => place.Place(At.Bottom, 0, 0, TallWidth, TallFoot);

    private void Fold(bool tall)
    {
        // The flag comes first because ShowMenu and ShareHeights read it. ShareHeights comes last,
        // for the calls in headParts write fixed boxes over the sizes it sets.
        isTall = tall;
        ShowMenu();
        trophyGrid.CellSize = isTall ? new(44, 46) : TrophySize;
        foreach (var (place, put) in headParts)
        {
            if (isTall) place.Take(put);
            else place.Leave();
        }
        ShareHeights();
    }

    private static Label Figure() => Writing.Line("", Theme.Round(23), At.Center);

    /// <summary>Letters on the ground itself: the members are what matters here.</summary>
    private static ScreenObject Fact(float x, float width, string caption, Label figure)
    {
        var words = ClubLook.Words(caption, At.Center, Theme.Plain(15) with { LineHeight = 0.8f });
        return new ScreenObject("Fact")
        {
            Box = (Right + x, 0, width, FactHeight),
            Children =
            [
                new ScreenObject("Figure") { Fill = new(4, 0, 4, FactHeight - 30), Components = [figure] },
                new ScreenObject("Caption") { Fill = new(4, 28, 4, 0), Components = [words, TallDialog.Letters(words, 16)] },
            ],
        };
    }

    private static void PaintSill(SKCanvas canvas, SKSize size)
    {
        using var sill = Shape.Round(SKRect.Create(size), 6);
        canvas.Drop(sill, 5, 4, Theme.Shadow.Alpha(0.3f));
        canvas.Fill(sill, SKColors.White, Theme.Well);
        canvas.Rim(sill, 1.5f, SKColors.White, Theme.Shadow.Alpha(0.12f));
    }

    /// <summary>Stands on the sill as long as there is no trophy, and is as high as its two or three lines need.</summary>
    private static ScreenObject BuildTrophyNote()
    {
        // The normal place has room for three lines. The tall one starts with two and grows from
        // 44 to 58 when the words need more; it is placed first, so that they are measured after
        // the new width is set.
        const float twoLines = 44, threeLines = 58;
        var words = ClubLook.Words(LocText.CLUB_NO_TROPHIES, At.Center, Theme.Plain(15) with { LineHeight = 0.82f });
        return new ScreenObject("NoTrophies")
        {
            Active = false, Place = (At.BottomLeft, 12, Sill + 8, 178, threeLines), Components = [new Panel { Radius = 14 }],
            Children = [new ScreenObject("Words") { Fill = new(10, 4), Components = [words] }],
        }.InTallDialog(place =>
        {
            place.Place(At.BottomLeft, 10, Sill + 2, 172, twoLines);
            if (words.PreferredHeight > twoLines) place.SizeDelta = place.SizeDelta with { Y = threeLines };
        });
    }

    private static ScreenObject BuildTrophy()
    {
        // The trophy starts unseen at alpha 0, and AutoFadeInAfterTime brings it in after a delay
        // that ShowTrophies sets. ShowTrophies fetches that component and
        // TrophyRenderSingleFrameUI without a null check, so both must stay in the list below.
        var trophy = new TrophyPreviewButton { QuantityText = Writing.Line("", Theme.Round(17, SKColors.White), At.Right), PreviewButton = new Button() };
        return new ScreenObject("Trophy")
        {
            Components =
            [
                new TrophyRenderSingleFrameUI(), trophy, trophy.PreviewButton, new GroupAlpha { Alpha = 0 }, new AutoFadeInAfterTime(),
            ],
            Children = [new ScreenObject("Quantity") { Place = (At.Right, 5, 9, 40, 22), Components = [trophy.QuantityText] }, FingerRoom.Around(44, 46)],
        };
    }
}
