/*
 * Draws one finished clash as a row: the rival, the result, and arrows or a shield for what it did
 * to the rank. Build makes the row, and Set then fills it from a log. Set writes each changing
 * part anew, so a row can be filled again without traces of the earlier log. Depending on the flag
 * given to Build, a click opens the rival's club.
 */
using DataMainServer.ClubClashService;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>A clash that is over: the rival, by how much it was won or lost, and what that did to the rank.</summary>
public sealed class ClubClashSeasonLogView : Component
{
    public static readonly Template<ClubClashSeasonLogView> Template =
        new(static () => new ClubClashSeasonLogView().Build(leadsToRival: true));

    /// <summary>
    /// Emblem and name are made here because Build places them in the tree itself.
    /// </summary>
    private readonly ClubBasicRepView opponent = new() { NameText = Writing.Line("", Theme.Caption), Emblem = new ClubEmblemImage() };
    private readonly Label resultText = Writing.Line("", Theme.Strong(15));
    private readonly Well ground = new() { Radius = 16 };
    private readonly SignGraphic step = new(), secondStep = new();
    private readonly ThingGraphic lostShield = new() { Thing = Things.Shield, HasShadow = false };
    [Inject] private readonly DialogManager dialogManager = null!;
    /// <summary>
    /// Null until Set; OpenRival reads it at the time of the click, which is why the handler can be
    /// attached before a log is known.
    /// </summary>
    private string? opponentClubId;

    public ScreenObject Build(bool leadsToRival)
    {
        // The handler is attached in either case; without a way to the rival the button just does
        // not respond.
        var button = new Button { TakesFocus = false, Interactable = leadsToRival };
        button.Clicked += OpenRival;
        return new ScreenObject("Clash")
        {
            Components = [this, opponent, button, new LayoutElement { PreferredHeight = 58 }, new ReadingOrder()],
            Children =
            [
                new ScreenObject("Ground") { Fill = new(0, 0, 0, 4), Components = [ground] },
                new ScreenObject("Emblem") { Box = (8, 6, 42, 42), Components = [opponent.Emblem!] },
                new ScreenObject("Name") { Fill = new(58, 5, 42, 30), Components = [opponent.NameText!] },
                new ScreenObject("Result") { Fill = new(58, 28, 42, 9), Components = [resultText] },
                new ScreenObject("Step") { Place = (At.Right, -10, 2, 28, 28), Components = [step] },
                new ScreenObject("SecondStep") { Place = (At.Right, -10, 11, 28, 28), Components = [secondStep] },
                new ScreenObject("LostShield") { Place = (At.Right, -9, 2, 30, 30), Components = [lostShield] },
            ],
        };
    }

    public void Set(ClubClashSeasonContributionLog log)
    {
        // A rank before the clash that lies below the lowest real one is lifted to it, so that
        // entering the lowest rank is no climb. A score of 12 to 15 gives a lead of -3, told as a
        // loss by 3.
        int
            lead = log.SelfClubScore - log.OpponentClubScore,
            climb = log.SelfClubRankAfter - Math.Max(ClashRanks.Lowest, log.SelfClubRankBefore);
        opponentClubId = log.OpponentClub?.Id;
        opponent.Set(log.OpponentClub);
        (resultText.Text, ground.Tone) = lead switch
        {
            > 0 => (Translator.T(LocKey.CLUB_CLASH_SEASON_LOG_WIN_USED_WITH_POINT_NUMBER, lead), ClashThings.Own),
            < 0 => (Translator.T(LocKey.CLUB_CLASH_SEASON_LOG_LOSS_USED_WITH_POINT_NUMBER, -lead), ClashThings.Rival),
            _ => (LocText.CLUB_CLASH_SEASON_LOG_DRAW, Theme.InkSoft.Tint(0.4f)),
        };
        resultText.Style = Theme.Strong(15, ClashThings.InkOf(lead));
        // Direction comes from the climb, colour from the lead. A climb of 1 shows one arrow, 2 or
        // more show both, and a fall shows a single one however deep it is.
        foreach (var arrow in (SignGraphic[])[step, secondStep])
            (arrow.Sign, arrow.Ink) = (climb > 0 ? Signs.Up : Signs.Down, ClashThings.InkOf(lead));
        (step.SceneObject.Active, secondStep.SceneObject.Active) = (climb != 0, climb >= 2);
        // Needs both a defeat and fewer shields than before. ClubClashBattleEndedDialog leaves the
        // shields out of its log, so this stays hidden there.
        lostShield.SceneObject.Active = lead < 0 && log.SelfClubShieldsAfter < log.SelfClubShieldsBefore;
    }

    private void OpenRival()
    {
        if (!string.IsNullOrEmpty(opponentClubId)) ClubDialog.Open(dialogManager).OpenClubPanel(opponentClubId);
    }
}
