/*
 * Shows the season pass as a button in the menu and keeps it current. OnStarted ties the click to
 * Open, and the events of the pass, the informer and the user's stats to RefreshUI, which works
 * out the whole look anew from the helper instead of tracking what changed. IsLocked and IsRunning
 * split the button into locked, over and running, and Open goes by the same two.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The pass in the menu: the season's logo, level and points, and whether a reward waits.</summary>
public sealed class BattlePassMiniButton : ZuvoBehaviour
{
    [Inject] private readonly DialogManager dialogs = null!;
    [Inject] private readonly BattlePassHelper helper = null!;
    [Inject] private readonly BattlePassRepresentation pass = null!;
    [Inject] private readonly BattlePassEndedInformer informer = null!;
    [Inject] private readonly UserRepStorage user = null!;
    private readonly ThingGraphic seasonalImage = new();
    private readonly PulseScale pulse = new() { Interval = 3, Amplitude = 1.2f, DoublePulse = true, PlayOnAwake = true, Enabled = false };
    private readonly ProgressStrip strip;

    private BattlePassMiniButton() => strip = new ProgressStrip { Picture = seasonalImage };

    /// <summary>
    /// With no user data the comparison with null is false, so an unknown level counts as locked.
    /// </summary>
    private bool IsLocked => !(user.UserRepData?.Level >= BattlePassHelper.REQUIRED_LVL);

    private bool IsRunning => pass.RunningSeason is not null && !informer.ShouldHideAllDialogs;

    public static ScreenObject Build()
    {
        var button = new BattlePassMiniButton();
        return new ScreenObject(nameof(BattlePassMiniButton))
        {
            Components = [button.strip, button, new PromoteStarterPackWhileLocked(BattlePassHelper.REQUIRED_LVL, LocKey.LOCKED_SEASON)],
        };
    }

    protected override void OnStarted()
    {
        seasonalImage.Rect.Hub = At.Center;
        seasonalImage.SceneObject.AddComponent(pulse);
        strip.Clicked += Open;
        pass.OnChanged += OnChanged;
        informer.OnEnded += RefreshUI;
        user.OnUserStatsChanged += RefreshUI;
        RefreshUI();
    }

    /// <summary>
    /// Without this, the three sources would go on calling RefreshUI for a button that is gone.
    /// </summary>
    protected override void OnDestroyed()
    {
        pass.OnChanged -= OnChanged;
        informer.OnEnded -= RefreshUI;
        user.OnUserStatsChanged -= RefreshUI;
    }

    private void OnChanged(bool onlyLocalChange, BattlePassRepresentation.ChangeReason reason) => RefreshUI();

    private void Open()
    {
        if (IsLocked) return;
        if (IsRunning) BattlePassEventDialog.Open(dialogs);
        else InGameNotificationManagerSingleton.DisplayNotification(LocText.SEASON_PASS_NEXT_SOON);
    }

    private void RefreshUI()
    {
        // A reward counts only while the pass is open, which keeps badge, highlight and pulse off
        // when it is locked or over.
        bool isOpen = !IsLocked && IsRunning, hasReward = isOpen && helper.HasCollectableReward();
        // With a boost this stays false even when all standard points are in, so the strip goes on
        // showing level and points.
        bool isAtEnd = helper.AreAllStandardPassPointsCollected() && !helper.DidPurchaseBoost();
        (strip.Badge, strip.Ground.IsHighlighted, pulse.Enabled) = (hasReward ? "!" : "", hasReward, hasReward);
        seasonalImage.Thing = IsLocked ? SeaChart.Padlock : (isOpen ? helper.GetCurrentSeasonData() : helper.GetLastSeasonData()).Logo;
        strip.Progress.FillAmount = !isOpen ? 0 : isAtEnd ? 1 : helper.GetFill(helper.GetCurrentLevel());

        // The lock is tested first, so a player below the level reads the requirement even when no
        // season runs. At the end of the track, those without a ticket are pointed to it.
        if (IsLocked) strip.Write(LocText.SEASON, Translator.T(LocKey.REQUIRED_ROOM_LEVEL, BattlePassHelper.REQUIRED_LVL));
        else if (!isOpen) strip.Write(LocText.SEASON_ENDED);
        else if (!isAtEnd) strip.Write(LevelText(), $"{helper.GetCurrentPointsInCurrentLevel()}/{helper.GetCurrentLevelPoints()}");
        else if (!helper.DidBuyPass()) strip.Write(LocText.PREMIUM_TICKET);
        else strip.Write(helper.DidCollectAllRewards() ? LocText.ALL_COLLECTED : LevelText());

        string LevelText() => Translator.T(LocKey.LEVEL_LABEL, helper.ShownLevel);
    }
}
