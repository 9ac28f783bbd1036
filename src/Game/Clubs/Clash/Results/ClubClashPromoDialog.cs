/*
 * Promotes the clash in two forms, a dialog and an advert page, both with a button to the clash's
 * page. ShouldShow is the condition they share, and IsAdvertised adds that a battle phase must be
 * running on the server. The dialog's reward row is built empty and filled by the view below once
 * that has started.
 */
using DataMainServer.ClubService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Tells once that there is a clash, and what its best clubs win.</summary>
public static class ClubClashPromoDialog
{
    public const string Path = "UI/ClubClashPromoDialog";

    /// <summary>
    /// Without user data the comparison with null is false, so nothing is shown until the level is
    /// known.
    /// </summary>
    public static bool ShouldShow(Container services) => services.Resolve<UserRepStorage>().UserRepData?.Level >= ClubRights.OpeningLevel;

    public static ScreenObject Build()
    {
        var (dialog, look) = (new DialogSimple(), new GlazedButton { Text = LocText.CHECK_IT_OUT, Kind = ButtonKind.Lemon });
        var rewards = ClashRewardsLook.Row(new RewardContainerView());
        // Must sit on the same scene object as the container, since it looks for it there with
        // GetComponent.
        rewards.AddComponent(new ClubClashHighestDivisionSeasonalRewardsView());
        var panel = Notice.Panel(
            "ClubClashPromo", 620, Notice.View(ClashPictures.Of(ClubClashInfoDialog.PageName.Overview), 230),
            Notice.Row(Notice.Title(LocText.CLUB_CLASH_TITLE)),
            Notice.Row(Notice.Text(LocText.COMPETE_AGAINST_OTHER_CLUBS_IN_CLASH_EVENTS)),
            rewards, Notice.Buttons(look), Notice.Close(dialog));
        look.SceneObject.AddComponent(new OpenClubDialogOnClashPageBtn());
        return DialogScreen.Around(dialog, panel);
    }

    public static ScreenObject BuildAdvertPage() => AdvertCard.Page(
        "ClubClashPage", ClashThings.Regatta, Theme.Aegean, LocText.CLASH_IN_PROGRESS_CLUB_DIALOG_INFO, LocText.JOIN_NOW_CLUB_CLASH_ADVERT,
        static _ => new OpenClubDialogOnClashPageBtn());

    public static bool IsAdvertised(Container menu) =>
        menu.Resolve<ClubClashMediumInfoRepStorage>().IsServerSideBattlePhaseNow && ShouldShow(menu);
}

/// <summary>Beside a <see cref="RewardContainerView"/>: what the highest division gets at a season's end.</summary>
public sealed class ClubClashHighestDivisionSeasonalRewardsView : Component
{
    [Inject] private readonly ClubClashGeneralFeatureInfoRepStorage general = null!;

    protected override void OnStarted()
    {
        // The highest key is the highest division: of divisions 1 to 5, the rewards of 5 are
        // shown, without their trophies. If the list is missing or empty, the container is left as
        // it is.
        if (general.ClubClashGeneralFeatureInfo?.SeasonRewardsInfo?.RewardListByDivision is { Count: > 0 } byDivision)
            GetComponent<RewardContainerView>()!.Set(
                ClubClashInfoDialog.WithoutTrophies(byDivision.MaxBy(static rewards => rewards.Key).Value));
    }
}
