using Engine;

namespace Externals;

/// <summary>Keeps its object, which one camera shows, over a thing that another camera shows.</summary>
public sealed class AttachCameraPoint : Component
{
    private Camera? cameraUI, cameraCharacter;
    private Transform? target;

    public void Initialize(Transform newTarget, Camera newCameraUI, Camera newCameraCharacter) =>
        (target, cameraUI, cameraCharacter) = (newTarget, newCameraUI, newCameraCharacter);

    protected override void OnLateUpdated()
    {
        if (target.Exists() && cameraUI.Exists() && cameraCharacter.Exists())
            Transform.Position = cameraCharacter.ViewportToWorld(cameraUI.WorldToViewport(target.Position));
    }
}
