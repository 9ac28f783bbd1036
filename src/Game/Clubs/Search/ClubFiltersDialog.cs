/*
 * Lets the player edit a club filter and hands the result back as a new request. Build lays out
 * the controls, Set fills them from the current request, and a click on the confirm button makes
 * Chosen read them again. The request passed to Set is only read, so leaving without confirming
 * changes nothing for the caller. Set and Chosen mirror each other: a filter added to one needs
 * its counterpart in the other.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Narrows and orders the list of clubs: each filter is a pennant that one hoists.</summary>
public sealed class ClubFiltersDialog : Component
{
    public const string Path = "UI/ClubFiltersDialog";

    /// <summary>The pennant behind those of the ways to get in.</summary>
    private const int AnyEntry = 2;

    /// <summary>
    /// A pennant's place in its list is the number that Set and Chosen cast to and from the
    /// request's enums, so the order here must match the enum values. For direction, 0 is
    /// descending and 1 ascending.
    /// </summary>
    private readonly PennantChoice
        order = new(
            Theme.Terracotta, (LocText.CLUB_ORDER_RECOMMENDED, Signs.Heart), (LocText.RANKING_PLACEMENT, Signs.Flag),
            (LocText.MEMBER_AMOUNT, Signs.People)),
        direction = new(Theme.Aegean, (LocText.DESCENDING, Signs.Down), (LocText.ASCENDING, Signs.Up)),
        entry = new(Theme.SeaDeep, (LocText.OPEN, Signs.Home), (LocText.REQUEST_ONLY, Signs.Mail), (LocText.ANY, Signs.Smile));

    /// <summary>
    /// These belong to no group, so both can be on at once. Their sense is the reverse of the
    /// request's: showFull on means OnlyNotFull is false.
    /// </summary>
    private readonly Pennant
        showFull = new(LocText.DISPLAY_FULL_CLUBS, Signs.People, Theme.Bloom),
        showHigher = new(LocText.DISPLAY_CLUBS_WITH_TOO_HIGH_MIN_LVL, Signs.Lock, Theme.Bloom);

    private readonly TextBox levelField = new() { Hint = LocText.ANY, CharacterLimit = 3 };
    private readonly CountryButton country = new() { NoCountryText = LocText.ANY };
    private readonly GlazedButton confirmButton = new() { Text = LocText.APPLY_BUTTON, Kind = ButtonKind.Lemon };
    [Inject] private readonly IDialog dialog = null!;

    public static ScreenObject Build()
    {
        var filters = new ClubFiltersDialog();
        return DialogScreen.Around(new DialogSimple(), new ScreenObject("ClubFilters")
        {
            Place = (At.Center, 0, 0, 760, 580),
            Components = [new DialogFrame { Title = LocText.FILTERS, Thing = Things.MagnifyingGlass }, filters],
            Children =
            [
                filters.order.Build("Order", LocText.ORDER_BY, 40, 96),
                filters.direction.Build("Direction", LocText.ORDER_TYPE, 464, 96),
                filters.entry.Build("Entry", LocText.CLUB_TYPE, 40, 278),
                PennantChoice.Line("Also", "", 464, 278, [filters.showFull, filters.showHigher]),
                ClubLook.Field("Country", LocText.COUNTRY, (40, 470, 220, 76), new GlazedButton(), filters.country),
                ClubLook.Field("Level", LocText.MIN_PLAYER_LEVEL, (276, 470, 148, 76), filters.levelField),
                new ScreenObject("Confirm") { Place = (At.BottomRight, -40, 34, 256, 60), Components = [filters.confirmButton] },
            ],
        });
    }

    public void Set(GetClubsReq options, Action<GetClubsReq> onConfirm)
    {
        (showFull.IsOn, showHigher.IsOn) = (!options.OnlyNotFull, !options.OnlyWithLowerMinLevelThanSender);
        (order.Value, direction.Value) = ((int)options.FilterType, options.OrderTypeAscending ? 1 : 0);
        entry.Value = options.IgnoreMemberAquireMethod ? AnyEntry : (int)options.MemberAquireMethod;
        // A level below 1 means no limit and leaves the field empty, so that its hint shows.
        // Chosen turns the empty text back into 0, while "25" comes back as 25.
        levelField.Text = options.MinRequiredLevel < 1 ? "" : $"{options.MinRequiredLevel}";
        country.Set(options.CountryCode);
        // Each call adds a handler, so Set is meant to run once per dialog; a second call would
        // make one click confirm twice.
        confirmButton.Clicked += () =>
        {
            onConfirm(Chosen());
            dialog.CloseDialog();
        };
    }

    /// <summary>
    /// Reads the controls at the moment of the click. With the third entry pennant up, entry.Value
    /// is 2, which is not cast: Join fills the field and IgnoreMemberAquireMethod is true. With the
    /// second up, the value 1 is cast and the method counts.
    /// </summary>
    private GetClubsReq Chosen() => new()
    {
        FilterType = (FilterType)order.Value,
        OrderTypeAscending = direction.Value == 1,
        CountryCode = country.Code == CountryList.NoCountry ? null : country.Code,
        OnlyNotFull = !showFull.IsOn,
        MinRequiredLevel = int.TryParse(levelField.Text, out int level) ? level : 0,
        MemberAquireMethod = entry.Value == AnyEntry ? MemberAquireMethod.Join : (MemberAquireMethod)entry.Value,
        IgnoreMemberAquireMethod = entry.Value == AnyEntry,
        OnlyWithLowerMinLevelThanSender = !showHigher.IsOn,
    };
}
