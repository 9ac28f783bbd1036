using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps the keys inside one part of the screen while it is active: a dialog's own controls. Afterwards they return to
/// where they were, unless somebody has called them elsewhere. While the player is writing, a text keeps them until he pauses.
/// </summary>
public sealed class FocusScope : Component
{
    private SceneObject? selectedBefore;
    private bool hasKeys;

    /// <summary>Finds what Enter presses while no control is selected; null for nothing.</summary>
    public Func<SceneObject?>? FindExpected { get; set; }

    /// <summary>
    /// The rest of the screen stays usable, as beside a friend's invitation: a text that has the keys keeps them, and Enter presses only what was
    /// selected.
    /// </summary>
    public bool IsOffer { get; init; }

    protected internal override void OnEnabled()
    {
        World.Input.Focus.Add(this);
        (selectedBefore, hasKeys) = (World.Input.Selected, false);
        OnUpdated();
    }

    protected internal override void OnUpdated()
    {
        if (hasKeys || (IsOffer ? World.Input.HasText : World.Input.IsWriting)) return;
        hasKeys = true;
        if (World.Input.Selected == selectedBefore) World.Input.Select(null);
    }

    protected internal override void OnDisabled()
    {
        World.Input.Focus.Remove(this);
        if (World.Input.Selected is { } called && !called.Transform.IsWithin(Transform)) return;
        if (selectedBefore is { IsDestroyed: false, ActiveInHierarchy: true }) World.Input.Return(selectedBefore);
    }
}

/// <summary>Knows all controls, and which one comes next for a player without a mouse.</summary>
internal sealed class FocusOrder(InputModule input)
{
    private readonly List<Selectable> controls = [];
    private readonly List<FocusScope> scopes = [];

    /// <summary>What Enter presses without a selected control.</summary>
    public SceneObject? Expected => Foremost is { IsOffer: false, FindExpected: { } find } ? find() : null;

    /// <summary>The part of the screen that keeps the keys at present.</summary>
    public FocusScope? Foremost => scopes.Count > 0 ? scopes[^1] : null;

    /// <summary>The part that keeps the pointer from all behind it.</summary>
    public FocusScope? Covering => scopes.FindLast(static scope => !scope.IsOffer);

    public void Add(Selectable control) => controls.Add(control);

    public void Remove(Selectable control) => controls.Remove(control);

    public void Add(FocusScope scope) => scopes.Add(scope);

    public void Remove(FocusScope scope) => scopes.Remove(scope);

    /// <summary>The next control in reading order, beginning anew after the last. From outside it passes over what gives something up.</summary>
    public SceneObject? Next(SceneObject? from, bool backwards)
    {
        var order = InReadingOrder();
        if (order.Count == 0) return null;
        int at = order.FindIndex(stop => stop.Control.SceneObject == from);
        if (at < 0)
        {
            if (order.Exists(static stop => !stop.Control.IsLoss)) order.RemoveAll(static stop => stop.Control.IsLoss);
            return order[backwards ? ^1 : 0].Control.SceneObject;
        }
        return order[(at + (backwards ? order.Count - 1 : 1)) % order.Count].Control.SceneObject;
    }

    /// <summary>The control that lies best in a direction: near, and little off the straight way.</summary>
    public SceneObject? Toward(SceneObject from, MoveDirection direction)
    {
        if (!input.TryLocate(from, out var bounds)) return null;
        var way = direction switch
        {
            MoveDirection.Left => -Vector2.UnitX,
            MoveDirection.Right => Vector2.UnitX,
            MoveDirection.Up => Vector2.UnitY,
            _ => -Vector2.UnitY,
        };
        var edge = ((bounds.Min + bounds.Max) / 2) + ((bounds.Max - bounds.Min) / 2 * way);
        SceneObject? best = null;
        float leastCost = float.MaxValue;
        foreach (var stop in Stops())
        {
            if (stop.Control.SceneObject == from) continue;
            var distance = stop.Center - edge;
            float ahead = Vector2.Dot(distance, way);
            float cost = ahead + (3 * (distance - (ahead * way)).Length());
            if (ahead > 0 && cost < leastCost) (best, leastCost) = (stop.Control.SceneObject, cost);
        }
        return best;
    }

    private List<Stop> InReadingOrder()
    {
        var left = Stops();
        left.Sort(static (a, b) => b.Center.Y.CompareTo(a.Center.Y));
        var order = new List<Stop>(left.Count);
        while (left.Count > 0)
        {
            // What has its middle beside the topmost control stands on one line with it.
            float lineEnd = left[0].Bottom;
            int count = left.FindIndex(stop => stop.Center.Y < lineEnd);
            if (count < 0) count = left.Count;
            order.AddRange(left.Take(count).OrderBy(stop => input.ReadsFromRight ? -stop.Center.X : stop.Center.X));
            left.RemoveRange(0, count);
        }
        return order;
    }

    private List<Stop> Stops()
    {
        var scope = Foremost?.Transform;
        var stops = new List<Stop>(controls.Count);
        foreach (var control in controls)
        {
            if (!control.TakesFocus || !control.IsUsable || !GroupAlpha.AllTakePointer(control.Transform)) continue;
            if (scope is not null && !control.Transform.IsWithin(scope)) continue;
            if (input.TryLocate(control.SceneObject, out var bounds))
                stops.Add(new Stop(control, (bounds.Min + bounds.Max) / 2, bounds.Min.Y));
        }
        return stops;
    }

    private readonly record struct Stop(Selectable Control, Vector2 Center, float Bottom);
}
