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
        foreach (var (cell, roll) in RollDistributionItems.Zip(pairs)) cell.Set(roll.Count, $"{roll.First} : {roll.Second}");
        foreach (var (cell, face) in DiceDistributionItems.Zip(Enumerable.Range(1, Faces)))
            cell.Set(pairs.Sum(roll => (roll.First == face ? roll.Count : 0) + (roll.Second == face ? roll.Count : 0)), $"{face}");
        (Content.Alpha, Content.BlocksPointer) = (0, true);
        Content.FadeTo(1, 0.5f).Ease(Ease.OutSine);
    }
}

/// <summary>How often a face or a pair came up. Pressed, it tells which.</summary>
public sealed class RollDistributionItem : Component
{
    public required Label Label { get; init; }

    public required DisplayTooltipUponTouch Tooltip { get; init; }

    public void Set(long count, string dice) => (Label.Text, Tooltip.Text) = ($"{count}", dice);
}
