/*
 * Fills the rules dialog with the server's figures and turns its pages. OnStarted reads both
 * storages once and writes into labels and reward views that Build has already placed, so later
 * changes in the storages do not reach a dialog that is open. The component beside a button
 * creates the dialog by its Path and may then ask for a page through GoToPage.
 */
using DataMainServer.ClaimableReward;
using DataMainServer.ClubClashService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The rules of the clash on eight pages, with the server's figures and rewards.</summary>
public sealed partial class ClubClashInfoDialog : Component
{
    public const string Path = "UI/ClubClashInfoDialog";

    [Inject] private readonly ClubClashGeneralFeatureInfoRepStorage general = null!;
    [Inject] private readonly ClubClashMediumInfoRepStorage storage = null!;

    /// <summary>In their order.</summary>
    public enum PageName { Overview, ClashRules, DivisionsAndRanks, RankingUp, LosingRank, Shields, ClashRewards, SeasonalRewards }

    public static IEnumerable<Reward> WithoutTrophies(IEnumerable<Reward> rewards) =>
        rewards.Where(static reward => string.IsNullOrEmpty(reward.Trophy));

    public void GoToPage(PageName page) => snap.GoToScreen((int)page, instant: false);

    protected override void OnStarted()
    {
        var settings = general.ClubClashGeneralFeatureInfo;
        // Only a club's members are told how long the season is.
        if (storage.ClubClashStateOfClub_MediumInfo is { } club)
            clashesInSeasonText.Text = Translator.T(LocKey.CLUB_CLASH_INFO_1, $"{club.LastPhaseIndexOfCurrentSeason + 1}");
        // Without settings the figure is an empty text, and both calls of Fill below log an error
        // for each division.
        dominationText.Text = Translator.T(LocKey.CLUB_CLASH_INFO_2, $"{settings?.ClashPointsLeadRequiredForKnockout}");
        Fill(battleRewards, settings?.ClashRewardsInfo);
        Fill(seasonRewards, settings?.SeasonRewardsInfo);
    }

    private static void Fill(RewardContainerView[] byDivision, RewardInfo? info)
    {
        // The view's index is also the key into the server's lists. A division without a list
        // leaves its view unset and is logged, while the others are still filled.
        foreach (var (division, view) in byDivision.Index())
        {
            if (info?.RewardListByDivision?.GetValueOrDefault(division) is { } rewards) view.Set(WithoutTrophies(rewards));
            else LogUtil.LogError($"The server names no rewards for {(ClashDivision)division}.");
        }
    }
}

/// <summary>Beside a button: opens the rules, and turns to a page once they have come in.</summary>
public sealed class ClubClashOpenInfoDialogOnPage(ClubClashInfoDialog.PageName pageToOpen = default) : Component
{
    private const float BeforeTurning = 0.35f;

    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnCreated() => GetComponent<Button>()!.Clicked += () =>
    {
        var rules = dialogManager.CreateDialog<ClubClashInfoDialog>(ClubClashInfoDialog.Path)!;
        // The default is Overview, number 0 and the first of the pages, so there is nothing to
        // turn to.
        if (pageToOpen != default) Run.After(BeforeTurning, rules.SceneObject.SafeClosure(() => rules.GoToPage(pageToOpen)));
    };
}
