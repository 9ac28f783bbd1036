/*
 * Shows the even spreading of operations: 500 over 20 frames makes 25 a frame, the first 25 within
 * the key press itself.
 */
using System.Numerics;
using Engine;

namespace Externals;

/// <summary>For a developer's scene: C creates 500 objects below this one, spread over 20 frames.</summary>
public sealed class OperationSmoothouterUseCase : ZuvoBehaviour
{
    [Inject] private readonly IOperationSmoothouter operationSmoothouter = null!;
    [Inject] private readonly Container instantiator = null!;

    public required Template Template { get; init; }

    protected override void OnUpdated()
    {
        // Pressing C during a run replaces it, as the tag is the same, and counting restarts at 0.
        if (World.Input.WasPressed(Key.C)) operationSmoothouter.RunOverTime(20, 500, Create, this, "test");
    }

    private void Create(int index, string operationTag)
    {
        var thing = instantiator.CreateTree(Template, Transform);
        thing.Name = $"CreatedObj{index}";
        // The index goes into all three coordinates, so the objects line up on a diagonal.
        thing.Transform.LocalPosition = new Vector3(index);
        thing.Active = true;
    }
}
