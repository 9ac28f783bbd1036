using System.Numerics;

namespace Engine;

/// <summary>
/// Knows which buttons have just come, gone or moved by themselves. Who presses there means what he saw before, so the press is
/// for nobody. What follows on the player's own doing is no surprise: he may be as quick as he likes.
/// </summary>
internal sealed class Surprises(World world, FocusOrder focus)
{
    /// <summary>In less, nobody sees a thing and holds back his hand.</summary>
    private const double TimeToSee = 0.35;

    /// <summary>A hand that has clicked a moment ago needs so much longer, and so does one that is on its way to what others take away.</summary>
    private const double TimeToStop = 0.45;

    /// <summary>Whoever goes on pressing what isn't there any more hasn't seen it yet; but in the end he means what is there.</summary>
    private const double LongestBlindness = 2.5;

    /// <summary>What comes so soon after the player did something is the answer to it.</summary>
    private const double TimeToAnswer = 1;

    private const double BetweenLooks = 0.05;

    private readonly List<Button> buttons = [];
    private readonly List<Change> changes = [];

    /// <summary>What others change at present, and until when. Whatever the player does elsewhere meanwhile, it is no answer to him.</summary>
    private readonly List<(Transform Part, double Until)> interrupted = [];

    private double answersUntil = TimeToAnswer, nextLook, didAt = double.NegativeInfinity, keysTurnUntil;
    private double? leftAt;
    private bool mayHaveChanged;

    /// <summary>What Enter presses, as far as the player has seen it.</summary>
    private SceneObject? keysMeet;

    public void Add(Button button)
    {
        buttons.Add(button);
        mayHaveChanged = true;
    }

    public void Remove(Button button)
    {
        buttons.Remove(button);
        Note(button, default);
    }

    public void Renew(Button button)
    {
        if (button.SceneObject == keysMeet) RestKeys(keysMeet);
        Note(button, default);
        mayHaveChanged = true;
    }

    /// <summary>Enter and Space press something else than before, for this part comes or goes.</summary>
    public void TurnKeys(SceneObject part)
    {
        keysMeet = null;
        if (AwaitsAnswer) return;
        RestKeys(part);
        Interrupt(part);
    }

    /// <summary>The keys have just turned by themselves, and the player can't know it yet.</summary>
    public bool HaveKeysTurned()
    {
        Look(atOnce: true);
        return world.Time.UnscaledNow < keysTurnUntil;
    }

    public bool AwaitsAnswer => world.Time.UnscaledNow < answersUntil;

    /// <summary>What others change now takes so long: the player may have done something a moment ago, and be about to do more.</summary>
    private double TimeToNotice => TimeToSee + (world.Time.UnscaledNow - didAt < TimeToAnswer ? TimeToStop : 0);

    /// <summary>The player does something: what changes next, changes for him.</summary>
    public void Expect()
    {
        // He can turn the wheel over a window that hasn't the focus.
        if (leftAt is not null) Look(atOnce: true);
        didAt = world.Time.UnscaledNow;
        Answer();
    }

    /// <summary>What changes next is the answer to something that he did long ago.</summary>
    public void Answer() => answersUntil = world.Time.UnscaledNow + TimeToAnswer;

    /// <summary>What changes next is nobody's answer to him.</summary>
    public void Interrupt() => answersUntil = world.Time.UnscaledNow;

    /// <summary>Nor is what changes in this part for a while, whatever he does meanwhile.</summary>
    public void Interrupt(SceneObject part)
    {
        double now = world.Time.UnscaledNow;
        interrupted.RemoveAll(one => one.Part == part.Transform || one.Until <= now);
        interrupted.Add((part.Transform, now + TimeToAnswer));
    }

    /// <summary>Something will look otherwise than before.</summary>
    public void Suspect() => mayHaveChanged = true;

    /// <summary>The player turns to another window. What changes from now on, he hasn't seen when he comes back.</summary>
    public void Leave()
    {
        Look(atOnce: true);
        double now = world.Time.UnscaledNow;
        changes.RemoveAll(one => now - one.SeenFrom > one.Needed);
        leftAt = now;
    }

    /// <summary>What the last frame has changed counts as seen from now on: it was painted at that frame's end.</summary>
    /// <param name="atOnce">The player is here, for he does something, or has just come back to this window.</param>
    public void Look(bool atOnce = false)
    {
        double now = world.Time.UnscaledNow;
        if (leftAt is { } left)
        {
            if (!atOnce) return;
            leftAt = null;
            for (int i = 0; i < changes.Count; i++) changes[i] = changes[i] with { Time = now, SeenFrom = now };
            if (keysTurnUntil > left) keysTurnUntil = now + TimeToNotice;
        }
        if (!mayHaveChanged || (now < nextLook && !atOnce)) return;
        (mayHaveChanged, nextLook) = (false, now + BetweenLooks);
        int over = 0;
        while (over < changes.Count && now - changes[over].SeenFrom > TimeToSee + (2 * TimeToStop)) over++;
        changes.RemoveRange(0, over);
        while (interrupted.Count > 0 && interrupted[0].Until <= now) interrupted.RemoveAt(0);
        var scope = focus.Covering;
        var cover = scope?.SceneObject.GetComponentInParent<ScreenCanvas>();
        foreach (var button in buttons) Note(button, StandOf(button, scope, cover));
        FollowKeys();
    }

    /// <summary>The player has seen all there is.</summary>
    public void Forget()
    {
        Look(atOnce: true);
        changes.Clear();
    }

    /// <summary>The player presses here, and can't have meant this button.</summary>
    public bool IsSurprise(Button button, Vector2 point)
    {
        if (button.IsAwaited) return false;
        Look(atOnce: true);
        double now = world.Time.UnscaledNow;
        for (int i = 0; i < changes.Count; i++)
        {
            var (time, changed, before, after, part, needed, seenFrom) = changes[i];
            // What lay beneath means something else altogether. But nobody's hand is on its way to the ground beside a dialog.
            bool isGone = changed != button, isAim = changed.TakesFocus || changed.Transform == part;
            bool isTakenAway = isGone && isAim && part is not null && !button.Transform.IsWithin(part);
            if (isTakenAway) needed += TimeToStop;
            if (now - seenFrom > needed) continue;
            if (isGone ? !before.IsInReach || !before.Holds(point) || after.Holds(point) : before.Holds(point)) continue;
            if (now - time < (isTakenAway ? LongestBlindness - needed : needed - TimeToSee)) changes[i] = changes[i] with { SeenFrom = now };
            return true;
        }
        // He has seen what is there, and what it does now is the answer to him.
        interrupted.RemoveAll(one => button.Transform.IsWithin(one.Part));
        return false;
    }

    /// <summary>Another button may become the one that Enter presses, while nothing comes or goes.</summary>
    private void FollowKeys()
    {
        var next = world.Input.Selected ?? focus.Expected;
        if (next is null && keysMeet.Exists()) return;
        if (next is not null && keysMeet is not null && next != keysMeet) RestKeys(next);
        keysMeet = next;
    }

    private void RestKeys(SceneObject met)
    {
        if (!AwaitsAnswer || InterruptedAround(met) is not null) keysTurnUntil = world.Time.UnscaledNow + TimeToNotice;
    }

    private void Note(Button button, in Stand stand)
    {
        var before = button.Stand;
        if (before == stand) return;
        button.Stand = stand;
        double now = world.Time.UnscaledNow;
        var part = InterruptedAround(button.SceneObject);
        if (part is null && AwaitsAnswer) return;
        // What is offered beside the rest of the screen may come to lie upon a button for which a hand has long been waiting.
        bool isOffered = stand.IsInReach && button.SceneObject.GetComponentInParent<FocusScope>() is { IsOffer: true };
        changes.Add(new Change(
            now, button, before, stand, part, isOffered ? TimeToSee + TimeToStop : part is null ? TimeToSee : TimeToNotice, SeenFrom: now));
    }

    private Transform? InterruptedAround(SceneObject thing)
    {
        foreach (var (part, until) in interrupted)
        {
            if (world.Time.UnscaledNow < until && thing.Transform.IsWithin(part)) return part;
        }
        return null;
    }

    private static Stand StandOf(Button button, FocusScope? scope, ScreenCanvas? cover)
    {
        if (button.Transform is not RectTransform rect) return default;
        Span<Vector3> corners = stackalloc Vector3[4];
        Vector2 min = new(float.MinValue), max = new(float.MaxValue);
        Narrow(rect, corners);
        bool isInReach = scope is null, isFaded = false, groupsCount = true;
        ScreenCanvas? canvas = null;
        for (Transform? at = rect; at is not null; at = at.Parent)
        {
            foreach (var component in at.SceneObject.ComponentSpan)
            {
                if (!component.IsActive) continue;
                switch (component)
                {
                    case Mask mask:
                        Narrow(mask.Rect, corners);
                        break;
                    case GroupAlpha group when groupsCount:
                        isFaded |= group.Alpha <= GroupAlpha.Gone;
                        groupsCount = !group.IgnoresParents;
                        break;
                    case FocusScope found:
                        isInReach |= found == scope;
                        break;
                    case ScreenCanvas found:
                        canvas = found;
                        break;
                }
            }
            if (canvas is null) continue;
            // A notice or a card stands in front of the dialog that keeps the keys.
            isInReach |= canvas.Depth > cover?.Depth;
            return isFaded ? default : new Stand(canvas.ScreenFromWorld(min), canvas.ScreenFromWorld(max), isInReach);
        }
        return default;

        void Narrow(RectTransform to, Span<Vector3> corners)
        {
            to.GetWorldCorners(corners);
            Vector2 low = new(float.MaxValue), high = new(float.MinValue);
            foreach (var corner in corners)
            {
                var place = new Vector2(corner.X, corner.Y);
                (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
            }
            (min, max) = (Vector2.Max(min, low), Vector2.Min(max, high));
        }
    }

    private readonly record struct Change(double Time, Button Button, Stand Before, Stand After, Transform? Interrupted, double Needed, double SeenFrom);
}

/// <summary>The part of the screen in which a button is seen, and whether nothing in front keeps the player from it.</summary>
internal readonly record struct Stand(Vector2 Min, Vector2 Max, bool IsInReach)
{
    public bool Holds(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X <= Max.X && point.Y <= Max.Y;
}
