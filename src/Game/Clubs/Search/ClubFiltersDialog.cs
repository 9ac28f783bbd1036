using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Narrows and orders the list of clubs.</summary>
public sealed class ClubFiltersDialog : Component
{
    public const string Path = "UI/ClubFiltersDialog";

    /// <summary>The tab behind those of the ways to get in.</summary>
    private const int AnyEntry = 2;

    private readonly Tabs
        orderTabs = new() { Names = [LocText.CLUB_ORDER_RECOMMENDED, LocText.RANKING_PLACEMENT, LocText.MEMBER_AMOUNT] },
        directionTabs = new() { Names = [LocText.DESCENDING, LocText.ASCENDING] },
        entryTabs = new() { Names = [LocText.OPEN, LocText.REQUEST_ONLY, LocText.ANY] };

    private readonly CheckBox
        showFull = new() { Text = LocText.DISPLAY_FULL_CLUBS }, showHigher = new() { Text = LocText.DISPLAY_CLUBS_WITH_TOO_HIGH_MIN_LVL };

    private readonly TextBox levelField = new() { Hint = LocText.ANY, CharacterLimit = 3 };
    private readonly CountryButton country = new() { NoCountryText = LocText.ANY };
    private readonly GlazedButton confirmButton = new() { Text = LocText.APPLY_BUTTON, Kind = ButtonKind.Lemon };
    [Inject] private readonly IDialog dialog = null!;

    public static ScreenObject Build()
    {
        var filters = new ClubFiltersDialog();
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("ClubFilters")
        {
            Place = (At.Center, 0, 0, 720, 636),
            Components = [new DialogFrame { Title = LocText.FILTERS, Thing = Things.MagnifyingGlass }, filters],
            Children =
            [
                ClubLook.Field("Order", LocText.ORDER_BY, (36, 96, 648, 76), filters.orderTabs),
                ClubLook.Field("Direction", LocText.ORDER_TYPE, (36, 184, 648, 76), filters.directionTabs),
                ClubLook.Field("Entry", LocText.CLUB_TYPE, (36, 272, 648, 76), filters.entryTabs),
                ClubLook.Field("Country", LocText.COUNTRY, (36, 360, 312, 76), new GlazedButton(), filters.country),
                ClubLook.Field("Level", LocText.MIN_PLAYER_LEVEL, (372, 360, 312, 76), filters.levelField),
                new ScreenObject("ShowFull") { Box = (36, 450, 648, 40), Components = [filters.showFull] },
                new ScreenObject("ShowHigher") { Box = (36, 492, 648, 40), Components = [filters.showHigher] },
                new ScreenObject("Confirm") { Place = (At.Bottom, 0, 28, 300, 60), Components = [filters.confirmButton] },
            ],
        });
    }

    public void Set(GetClubsReq options, Action<GetClubsReq> onConfirm)
    {
        (showFull.IsOn, showHigher.IsOn) = (!options.OnlyNotFull, !options.OnlyWithLowerMinLevelThanSender);
        (orderTabs.Value, directionTabs.Value) = ((int)options.FilterType, options.OrderTypeAscending ? 1 : 0);
        entryTabs.Value = options.IgnoreMemberAquireMethod ? AnyEntry : (int)options.MemberAquireMethod;
        levelField.Text = options.MinRequiredLevel < 1 ? "" : $"{options.MinRequiredLevel}";
        country.Set(options.CountryCode);
        confirmButton.Clicked += () =>
        {
            onConfirm(Chosen());
            dialog.CloseDialog();
        };
    }

    private GetClubsReq Chosen() => new()
    {
        FilterType = (FilterType)orderTabs.Value,
        OrderTypeAscending = directionTabs.Value == 1,
        CountryCode = country.Code == CountryList.NoCountry ? null : country.Code,
        OnlyNotFull = !showFull.IsOn,
        MinRequiredLevel = int.TryParse(levelField.Text, out int level) ? level : 0,
        MemberAquireMethod = entryTabs.Value == AnyEntry ? MemberAquireMethod.Join : (MemberAquireMethod)entryTabs.Value,
        IgnoreMemberAquireMethod = entryTabs.Value == AnyEntry,
        OnlyWithLowerMinLevelThanSender = !showHigher.IsOn,
    };
}
