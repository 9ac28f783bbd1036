using Board;
using DataMainServer.User;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>How often each face and each pair has come up for the player. A few rolls would only mislead, so it waits for many.</summary>
public sealed partial class UserDiceRollStatsDialog : Component
{
    public const string Path = "UI/UserDiceRollStatsDialog";

    private const int Faces = 6;

    [Inject] private readonly MainServerConnection mainServer = null!;
    [Inject] private readonly IDialog dialog = null!;

    public required SceneObject LoadingPanel { get; init; }

    /// <summary>Dim at first.</summary>
    public required GroupAlpha Content { get; init; }

    public required FadeInOut MoreRollsGroup { get; init; }

    public required ProgressBar ProgressSlider { get; init; }

    public required Label ProgressText { get; init; }

    public required IReadOnlyList<RollDistributionItem> DiceDistributionItems { get; init; }

    /// <summary>Row by row: the first die tells the row.</summary>
    public required IReadOnlyList<RollDistributionItem> RollDistributionItems { get; init; }

    protected override void OnStarted() => mainServer.UserService.GetDiceRollStats(new GetDiceRollStatsReq()).SetTarget(this)
        .OnComplete(answer => Show(answer.RollCounts ?? []))
        .OnFailed(() =>
        {
            InGameNotificationManagerSingleton.DisplayNotification(LocText.NOTIFICATION_ERROR_COMMON);
            dialog.CloseDialog();
        });

    private void Show(Dictionary<int, int> rollCounts)
    {
        LoadingPanel.Active = false;
        var pairs = Enumerable.Range(0, Faces * Faces).Select(static cell => (First: (cell / Faces) + 1, Second: (cell % Faces) + 1))
            .Select(roll => (roll.First, roll.Second,
                Count: (long)rollCounts.GetValueOrDefault(DiceRollCompressor.CompressDiceRoll(roll.First, roll.Second))))
            .ToList();
        long total = pairs.Sum(static roll => roll.Count);
        int rollsNeededToUnlock = FirebaseRemote.Int(FirebaseRemoteKeys.DiceRollStatsMinRolls, 3000);
        if (total < rollsNeededToUnlock)
        {
            (ProgressSlider.FillAmount, ProgressText.Text) = ((float)total / rollsNeededToUnlock, $"{total}/{rollsNeededToUnlock}");
            MoreRollsGroup.FadeIn();
            return;
        }
        foreach (var (cell, roll) in RollDistributionItems.Zip(pairs)) cell.Set(roll.Count, total / 36f, $"{roll.First} : {roll.Second}");
        foreach (var (cell, face) in DiceDistributionItems.Zip(Enumerable.Range(1, Faces)))
        {
            long count = pairs.Sum(roll => (roll.First == face ? roll.Count : 0) + (roll.Second == face ? roll.Count : 0));
            cell.Set(count, total / 3f, $"{face}");
        }
        (Content.Alpha, Content.BlocksPointer) = (0, true);
        Content.FadeTo(1, 0.5f).Ease(Ease.OutSine);
    }
}

/// <summary>How often a face or a pair came up, in the colour of its luck. Pressed, it tells which.</summary>
public sealed class RollDistributionItem : Component
{
    /// <summary>So many times the usual spread is as far as colours go.</summary>
    private const float Farthest = 2.5f;

    public required Label Label { get; init; }

    public required Well Ground { get; init; }

    public required DisplayTooltipUponTouch Tooltip { get; init; }

    /// <param name="count">How often it came.</param>
    /// <param name="average">How often it should have come.</param>
    /// <param name="dice">What it is.</param>
    public void Set(long count, float average, string dice)
    {
        (Label.Text, Tooltip.Text) = ($"{count}", dice);
        Ground.Tone = UserDiceRollStatsDialog.ToneOf(Math.Clamp((count - average) / (Farthest * MathF.Sqrt(average)), -1, 1));
    }
}
