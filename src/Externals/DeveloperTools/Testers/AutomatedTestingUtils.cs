using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Finds, names and clicks controls for a tester that is no person.</summary>
public static class AutomatedTestingUtils
{
    /// <summary>Near the corners and the edges of a control, whose middle may be covered.</summary>
    private static readonly Vector2[] Rim =
        [new(0.1f, 0.1f), new(0.9f, 0.9f), new(0.1f, 0.9f), new(0.9f, 0.1f), new(0.5f, 0.1f), new(0.5f, 0.9f), new(0.1f, 0.5f), new(0.9f, 0.5f)];

    private static InputModule Input => World.Current.Input;

    public static string ObjectPathStr(Transform transform) =>
        transform.Parent is { } parent ? $"{ObjectPathStr(parent)}/{transform.Name}" : transform.Name;

    public static string ButtonStr(Selectable button) =>
        ObjectPathStr(button.Transform) + (button.SceneObject.GetComponentInChildren<Label>() is { } label ? " - " + label.Text : "");

    public static Selectable? GetClickableButtonUnderPos(Vector2 screenPoint) =>
        Input.TryHit(screenPoint, out var hit) ? hit.Object.GetComponentInParent<Selectable>() : null;

    /// <summary>For one that is partly covered the answer is a matter of luck.</summary>
    public static bool IsButtonClickable(Selectable button)
    {
        if (button.Name == ConsoleTrigger.ObjectName || !Input.TryLocate(button.SceneObject, out var area)) return false;
        int first = SharedRandom.Range(0, Rim.Length), second = (first + SharedRandom.Range(1, Rim.Length)) % Rim.Length;
        return IsHitAt(At.Center) || IsHitAt(Rim[first]) || IsHitAt(Rim[second]);

        bool IsHitAt(Vector2 share) => GetClickableButtonUnderPos(area.Min + ((area.Max - area.Min) * share)) == button;
    }

    public static void SimulateButtonClick(Selectable button, Vector2? screenPoint = null)
    {
        Input.TryLocate(button.SceneObject, out var area);
        Input.Select(button.SceneObject);
        Input.Click(button.SceneObject, screenPoint ?? (area.Min + area.Max) / 2);
        Input.Select(null);
    }

    /// <summary>False when there is no control.</summary>
    public static bool SimulateButtonClick(Vector2 screenPoint)
    {
        if (GetClickableButtonUnderPos(screenPoint) is not { Name: not ConsoleTrigger.ObjectName } button) return false;
        SimulateButtonClick(button, screenPoint);
        return true;
    }
}
