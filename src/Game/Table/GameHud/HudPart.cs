using Engine;
using Externals;

namespace Game;

/// <summary>
/// Something beside the table that comes and goes softly; its object is switched off at first. From the moment it is told to go, it can't be pressed.
/// </summary>
public sealed class HudPart : Component
{
    private readonly GroupAlpha fade = new() { Alpha = 0, BlocksPointer = false };
    private bool isShown;

    public bool IsShown
    {
        get => isShown;
        set
        {
            if (isShown == value) return;
            isShown = fade.BlocksPointer = value;
            Tweens.Kill(fade);
            if (value) SceneObject.Active = true;
            else DropFocus();
            fade.FadeTo(value ? 1 : 0, Theme.Release).OnComplete(() => SceneObject.Active = isShown);
        }
    }

    protected override void OnCreated() => SceneObject.AddComponent(fade);

    private void DropFocus()
    {
        foreach (var control in SceneObject.GetComponentsInChildren<Selectable>())
        {
            if (control.IsSelected) World.Input.Select(null);
        }
    }
}
