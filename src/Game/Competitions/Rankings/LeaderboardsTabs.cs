/*
 * Runs the leaderboards dialog: it remembers the chosen tab and scope, swaps the visible panel and
 * keeps the countdown. Every click ends in Select, which redraws both rows of buttons and lets the
 * new panel take the old one's place. Today's panels report their reset time when loaded, and
 * OnUpdated turns it into the text.
 */
using System.Numerics;
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>The older rankings, of players only, whose chosen tabs slide out like cards of an index. No screen leads here.</summary>
public sealed partial class LeaderboardsTabs : ZuvoBehaviour
{
    public const string Path = "UI/LeaderboardsTabsDialog";

    private const float Slide = 30, SlideSeconds = 0.1f;

    [Inject] private readonly UserRepStorage userRepresentation = null!;
    [Inject] private readonly FlagLoader flagLoader = null!;
    private RankingDisplay? currentlyVisiblePanel;
    private TabType selectedTab;
    private int selectedScope;
    /// <summary>
    /// UTC ticks at which today's board ends, or 0 until one of today's panels has loaded.
    /// </summary>
    private long resetTicks;

    public enum TabType { Today, Yesterday, AllTime }

    /// <summary>By board, then by scope.</summary>
    public required RankingDisplay[][] Panels { get; init; }

    protected override void OnStarted()
    {
        scopeButtons[1].Text = flagLoader.GetFlag(userRepresentation.UserRepData?.CountryCode) ?? "";
        // A handler reads the other choice at the time of the click, so changing the tab keeps the
        // scope, and the other way round.
        foreach (var (tab, button) in tabButtons.Index()) button.Clicked += () => Select((TabType)tab, selectedScope);
        foreach (var (scope, button) in scopeButtons.Index()) button.Clicked += () => Select(selectedTab, scope);
        foreach (var panel in Panels[(int)TabType.Today]) panel.LeaderboardLoaded += ticks => resetTicks = ticks;
        // Comes last, since it shows the first panel and so starts its loading; the handlers above
        // must be there by then.
        Select(TabType.Today, scope: 0);
    }

    protected override void OnUpdated()
    {
        // Held at zero, so a reset time that has passed shows 00, 00, 00 and not negative numbers.
        // With 3 h 5 min 9 s left the parts are 03, 05 and 09.
        var left = TimeSpan.FromTicks(Math.Max(0, resetTicks - TimeGetter.UtcNow.Ticks));
        timerText.Text = selectedTab != TabType.Today ? LocText.LEADERBOARD_ENDED
            : resetTicks == 0 ? ""
            : Translator.T(LocKey.LEADERBOARD_ENDS_IN_FULL, $"{left.Hours:00}", $"{left.Minutes:00}", $"{left.Seconds:00}");
    }

    private static void Draw(GlazedButton[] buttons, int chosen, Vector2 outwards)
    {
        // Sideways offsets are mirrored for right-to-left reading: (-30, 0) becomes (30, 0). The
        // vertical one of the scope buttons is unaffected.
        if (Reading.IsFromRight) outwards.X = -outwards.X;
        foreach (var (index, button) in buttons.Index())
        {
            button.Kind = index == chosen ? ButtonKind.Sea : ButtonKind.Plaster;
            // Stops a slide that is still running, so that two do not move one button. The new one
            // starts from wherever the button is now.
            Tweens.Kill(button.Rect);
            var goal = index == chosen ? outwards : Vector2.Zero;
            Tweens.Value(button.Rect.AnchoredPosition, goal, SlideSeconds, place => button.Rect.AnchoredPosition = place).For(button.Rect);
        }
    }

    private void Select(TabType tab, int scope)
    {
        (selectedTab, selectedScope) = (tab, scope);
        Draw(tabButtons, (int)tab, new(-Slide, 0));
        Draw(scopeButtons, scope, new(0, Slide));
        // The panel shown so far is passed on to be replaced; on the first call it is null.
        currentlyVisiblePanel = Panels[(int)tab][scope].TakePlaceOf(currentlyVisiblePanel);
    }
}
