using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>Beside the menu's tournament tile: once that is open, this week's ring and number take the place of its picture.</summary>
public sealed class TournamentMenuInfo : Component
{
    [Inject] private readonly TournamentRepresentation tournament = null!;
    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly MainMenuUI mainMenuUI = null!;
    [Inject] private readonly Container container = null!;
    private readonly TrophyRenderSingleFrameUI ring = new() { TakesPointer = false };
    private readonly Label number = Writing.Line("", Theme.Strong(Theme.SmallestLetters, SKColors.White), At.Center);
    private Renewal renewal = null!;

    protected override void OnStarted()
    {
        if (!mainMenuUI.AreTournamentsUnlocked() || tournament.TournamentInfo is null) return;
        var place = new ScreenObject("Week")
        {
            Fill = new(0), Components = [new GroupAlpha { BlocksPointer = false }],
            Children =
            [
                new ScreenObject("WeeksRing") { Place = (At.Top, 0, 23, 69, 69), Components = [ring] }
                    .InTallMenu(static (place, _) => place.Place(At.Top, 0, 20, 56, 56)),
                new ScreenObject("Pill")
                {
                    Place = (At.Top, 0, -46, 104, 21), Components = [new Painted { Draw = PaintPill }],
                    Children = [new ScreenObject("Number") { Fill = new(6, -2), Components = [number] }],
                }.InTallMenu(static (pill, tall) => pill.Place(At.Top, 0, -30, tall.IsBroad ? 104 : 80, 21)),
            ],
        };
        container.InjectTree(place);
        this.Hang(place);
        mainMenuUI.TournamentButton.Thing = null;
        renewal = SceneObject.AddComponent(new Renewal(AskForWeek));
        ShowWeek();
    }

    private void ShowWeek()
    {
        var week = tournament.TournamentInfo!;
        ring.SetTrophy(week.RewardTrophyId);
        number.Text = Translator.T(LocKey.TOURNAMENT_BUTTON_WEEK, week.WeekId);
        renewal.At(week.ResetTimeUTCTicks);
    }

    private void AskForWeek() =>
        mainServer.RankedTournamentService.GetTournamentInfo(new()).SetTarget(this).OnFailed(ShowWeek).OnComplete(week =>
        {
            tournament.TournamentInfo = week;
            ShowWeek();
        });

    private static void PaintPill(SKCanvas canvas, SKSize size)
    {
        using var pill = Shape.Round(SKRect.Create(size), size.Height / 2);
        canvas.Fill(pill, Theme.SeaDeep.Tint(0.12f), Theme.SeaDeep);
    }
}
