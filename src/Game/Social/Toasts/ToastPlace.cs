using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// A message may come on any screen. It stands as high at the screen's side as it can without covering what can be pressed; where
/// there is no such place, it covers as little as possible. When a dialog comes or goes, it looks for another. The menu is full to its
/// sides, but has pictures: there a message may stand before one of them.
/// </summary>
internal sealed class ToastPlace : ZuvoBehaviour
{
    private const float Step = 8, GlideSeconds = 0.3f, Air = 6;

    /// <summary>More than the whole screen: what the player has just pressed he may want to press again.</summary>
    private const float UnderHand = 1e7f;

    private DialogManager? dialogs;
    private MainMenuFriendsPanel? friendsPanel;
    private object? front;
    private float aside = Theme.ScreenMargin;

    /// <summary>A child, which slides in and out.</summary>
    public required RectTransform Panel { get; init; }

    private IDialog? Foremost => dialogs.OrNull()?.ForemostDialog;

    /// <summary>The open friends panel is no dialog, but covers the menu as one.</summary>
    private MainMenuFriendsPanel? Friends => friendsPanel.OrNull() is { IsShown: true } panel ? panel : null;

    /// <summary>What one looks at; null for the screen itself.</summary>
    private object? Front => (object?)Foremost ?? Friends;

    private RectTransform Screen => (RectTransform)Transform.Parent!;

    private bool IsAtRight => Panel.AnchorMin.X > 0;

    /// <summary>From the side it slides in and out sideways, from a place farther in upwards.</summary>
    public Vector2 WayOut
    {
        get
        {
            if (aside > Theme.ScreenMargin) return new(0, Panel.Height + Theme.ScreenMargin - Rect.AnchoredPosition.Y);
            float way = Panel.Width + (2 * Theme.ScreenMargin);
            return new(IsAtRight ? way : -way, 0);
        }
    }

    public void Settle()
    {
        dialogs = World.Find<DialogManager>();
        friendsPanel = World.Find<MainMenuFriendsPanel>(includeInactive: true);
        front = Front;
        Tweens.Kill(Rect);
        (aside, float top) = FindPlace();
        Panel.AnchoredPosition = new(IsAtRight ? -aside : aside, 0);
        Rect.AnchoredPosition = new(0, -top);
    }

    protected override void OnUpdated()
    {
        if (Front == front) return;
        front = Front;
        RunAfter(DialogSimple.FadeInTime, () =>
        {
            var (inset, top) = FindPlace();
            Rect.AnchorTo(new(IsAtRight ? aside - inset : inset - aside, -top), GlideSeconds).Ease(Ease.OutCubic).Unscaled();
        });
    }

    private (float Aside, float Top) FindPlace()
    {
        // There it also covers nothing that one reads.
        bool isOnMenu = Foremost is null && World.Find<MainMenuUI>() is not null;
        float farthest = isOnMenu ? Screen.Width - Panel.Width - Theme.ScreenMargin : Theme.ScreenMargin;
        var (from, to) = Screen.Bounds;
        // Nor does a friend's message cover what somebody offers: a double, or a game.
        var offer = Foremost?.SceneObject.GetComponentInChildren<FocusScope>() is { IsOffer: true } scope ? scope.SceneObject : null;
        List<(Vector2 Min, Vector2 Max)> taken =
            [.. Pressable(), .. isOnMenu ? Readable() : Readable(offer?.GetComponentsInChildren<Graphic>() ?? [])];
        float highest = Theme.BetweenPanels, lowest = to.Y - from.Y - Panel.Height - Theme.BetweenPanels;
        var hand = Screen.FromScreen(World.Input.PointerPosition);
        // Nothing of an open board is free, but its middle holds the fewest checkers.
        bool isOnBoard = World.Find<BoardModel>() is not null && World.Find<Backdrop>() is null;
        var best = (Aside: Theme.ScreenMargin, Top: isOnBoard ? (highest + lowest) / 2 : highest);
        float least = Covered(best.Aside, best.Top);
        for (float top = highest; least > 0 && top <= lowest; top += Step)
        {
            for (float inset = Theme.ScreenMargin; least > 0 && inset <= farthest; inset += 2 * Step)
            {
                if (Covered(inset, top) is var covered && covered < least) (best, least) = ((inset, top), covered);
            }
        }
        return best;

        float Covered(float inset, float top)
        {
            float left = IsAtRight ? to.X - inset - Panel.Width : from.X + inset, sum = 0, air = isOnMenu ? Air : 0;
            bool isUnderHand = hand.X > left - Air && hand.X < left + Panel.Width + Air
                && hand.Y < to.Y - top + Air && hand.Y > to.Y - top - Panel.Height - Air;
            if (isUnderHand) sum += UnderHand;
            foreach (var (min, max) in taken)
            {
                sum += MathF.Max(0, MathF.Min(to.Y - top, max.Y) - MathF.Max(to.Y - top - Panel.Height, min.Y) + air)
                    * MathF.Max(0, MathF.Min(left + Panel.Width, max.X) - MathF.Max(left, min.X) + air);
            }
            return sum;
        }
    }

    /// <summary>All buttons that can be reached now.</summary>
    private IEnumerable<(Vector2 Min, Vector2 Max)> Pressable() =>
        from control in World.FindAll<Selectable>()
        where control.TakesFocus && control.IsUsable
        let area = Locate(control)
        where area is not null && IsFree(control, area.Value)
        select OnScreen(area.Value);

    /// <summary>Words, signs and things, but not the views behind them.</summary>
    private IEnumerable<(Vector2 Min, Vector2 Max)> Readable() =>
        Friends is { } friends ? Readable(friends.SceneObject.GetComponentsInChildren<Graphic>()) : Readable(World.FindAll<Graphic>());

    private IEnumerable<(Vector2 Min, Vector2 Max)> Readable(IEnumerable<Graphic> graphics) =>
        from graphic in graphics
        where graphic is Label { Text.Length: > 0 } or Badge or SignGraphic or ThingGraphic or TableGraphic && !graphic.Transform.IsWithin(Transform)
        let area = Locate(graphic)
        where area is not null
        select OnScreen(area.Value);

    private (Vector2 Min, Vector2 Max)? Locate(Component part) => World.Input.TryLocate(part.SceneObject, out var area) ? area : null;

    private (Vector2 Min, Vector2 Max) OnScreen((Vector2 Min, Vector2 Max) area) => (Screen.FromScreen(area.Min), Screen.FromScreen(area.Max));

    /// <summary>Nothing lies over its middle but this message.</summary>
    private bool IsFree(Selectable control, (Vector2 Min, Vector2 Max) area) =>
        World.Input.TryHit((area.Min + area.Max) / 2, out var hit)
        && (hit.Object.Transform.IsWithin(control.Transform) || hit.Object.Transform.IsWithin(Transform));
}
