using Engine;

namespace Game;

/// <summary>A step of a ladder of rewards: locked, ready or claimed. Each state has its own object, and its own click.</summary>
public class ClaimableView : Component
{
    private Action? onClick;

    public required SceneObject LockedSceneObject { get; init; }

    public required SceneObject ClaimableSceneObject { get; init; }

    public required SceneObject ClaimedSceneObject { get; init; }

    public required Button Button { get; init; }

    public void SetLocked(Action? onClick = null) => Show(LockedSceneObject, onClick);

    public void SetClaimable(Action? onClick = null) => Show(ClaimableSceneObject, onClick);

    public void SetClaimed(Action? onClick = null) => Show(ClaimedSceneObject, onClick);

    protected override void OnCreated() => Button.Clicked += () => onClick?.Invoke();

    private void Show(SceneObject state, Action? click)
    {
        onClick = click;
        foreach (var each in (SceneObject[])[LockedSceneObject, ClaimableSceneObject, ClaimedSceneObject]) each.Active = each == state;
    }
}
