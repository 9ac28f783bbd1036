using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

public abstract partial class UniversalEventDialog
{
    private const float SceneHeight = 204, TrackHeight = 176, BarHeight = 16, Wide = 800;

    private readonly FadeInOut loadingPanel = new();
    private readonly Label totalText = EventLook.Number();
    private readonly ZuvoFillableImage totalFill = new() { FillAmount = 0 };
    private readonly GlazedButton collectButton = new() { Text = LocText.CLAIM_BUTTON, Kind = ButtonKind.Lemon };
    private readonly List<EventClaimPanel> panels = [];

    protected GlazedButton PlayButton { get; } = new() { Text = LocText.EVENT_UNIVERSAL_PLAY, Kind = ButtonKind.Lemon };

    protected EventTheme Look => theme;

    /// <param name="width">Of the panel.</param>
    /// <param name="sentence">How something is collected.</param>
    /// <param name="progress">The row with the rewards.</param>
    /// <param name="facts">Beside the total.</param>
    /// <param name="match">The name of the games that count, where only such do; otherwise the button leads back to the rooms.</param>
    protected ScreenObject Frame(float width, Label sentence, ScreenObject progress, ScreenObject[] facts, string? match = null)
    {
        var play = new ScreenObject("Play") { Components = [PlayButton] };
        if (match is null) PlayButton.Clicked += () => Dialog.CloseDialog();
        else play.AddComponent(new PlayBetRoomDynamicPage { Card = PlayButton, CustomMatchName = match, AnalyticsEventName = match });
        var footer = EventLook.Footer(
            [EventLook.Fact(theme.Emblem, LocText.EVENT_UNIVERSAL_COLLECTTOTAL_TOOLTIP, totalText, theme.Tone), .. facts],
            play, new ScreenObject("Collect") { Active = false, Components = [collectButton] });
        var screen = EventLook.Dialog(
            theme, (width, SceneHeight), new GameEventTimer { GameEventId = Kind }, sentence, this,
            progress, footer, EventLook.Veil(loadingPanel));
        if (width > Wide) EventLook.StackWhenTall(this, footer);
        if (!IsShownOutOfSeason) SceneObject.AddComponent(new CloseWhenEventEnds(Kind));
        return screen;
    }

    /// <summary>
    /// A bar, and above it each reward at the place at which it is reached. In a tall window those places would be too close to each
    /// other: there the rewards stand in a row, each above the number that it takes.
    /// </summary>
    protected ScreenObject Track(float rewardWidth)
    {
        float last = declared.Tiers[^1].Threshold;
        var line = new ScreenObject("Line") { Fill = new(0, 0, rewardWidth / 2, 0) }.InTallDialog(static place => place.Stretch()).With(
        [
            new ScreenObject("Bar")
            {
                Rect =
                {
                    AnchorMin = At.BottomLeft, AnchorMax = At.BottomRight, Pivot = At.Bottom, AnchoredPosition = new(0, 38),
                    SizeDelta = new(0, BarHeight),
                },
                Components = [new ProgressBar { Tone = theme.Tone }, totalFill],
            }.InTallDialog(static place => place.AnchoredPosition = new(0, 6)),
            .. declared.Tiers.Select((tier, stage) => Stop(stage, tier.Threshold / last)),
        ]);
        return Notice.Room("Track", TrackHeight).With(line);

        ScreenObject Stop(int stage, float share) => new ScreenObject($"Stop{stage}")
        {
            Rect = { AnchorMin = new(share, 0), AnchorMax = new(share, 1), Pivot = At.Center, SizeDelta = new(rewardWidth, 0) },
            Children =
            [
                Reward(stage, (At.Top, 0, -6, rewardWidth, 104)),
                new ScreenObject("Peg") { Place = (At.Bottom, 0, 35, 22, 22), Components = [new Panel { Radius = 11 }] }.NotInTallDialog(),
                new ScreenObject("Threshold")
                {
                    Place = (At.Bottom, 0, 8, rewardWidth, 24),
                    Components = [Writing.Line($"{declared.Tiers[stage].Threshold}", Theme.Round(17), At.Center)],
                }.InTallDialog(place => place.Place(At.Bottom, 0, 34, rewardWidth, 24)),
            ],
        }.InTallDialog(place =>
        {
            float middle = (stage + 0.5f) / declared.Tiers.Count;
            (place.AnchorMin, place.AnchorMax) = (new(middle, 0), new(middle, 1));
        });
    }

    protected ScreenObject Reward(int stage, (System.Numerics.Vector2 At, float X, float Y, float Width, float Height) place)
    {
        var reward = EventClaimPanel.Build(declared.Tiers[stage], stage, theme.Tone);
        reward.Rect.Place(place.At, place.X, place.Y, place.Width, place.Height);
        panels.Add(reward.GetComponent<EventClaimPanel>()!);
        return reward;
    }
}
