using System.Numerics;
using Engine;

namespace Externals;

/// <summary>
/// For a developer's scene: S, D and F create many objects over many frames. Two of the runs are cut short, and the rest comes
/// at once; the third has long ended when its objects are asked for.
/// </summary>
public sealed class InstantiationSmoothouterUseCase : ZuvoBehaviour
{
    [Inject] private readonly IInstantiationSmoothouter instantiationSmoothouter = null!;

    public required Template Template { get; init; }

    protected override void OnUpdated()
    {
        if (World.Input.WasPressed(Key.S)) Create(1, frames: 50, objects: 100, framesUntilNeeded: 30);
        if (World.Input.WasPressed(Key.D)) Create(2, frames: 100, objects: 201, framesUntilNeeded: 80);
        if (World.Input.WasPressed(Key.F)) Create(3, frames: 150, objects: 150, framesUntilNeeded: 200);
    }

    private void Create(int run, int frames, int objects, int framesUntilNeeded)
    {
        var operationTag = $"test{run}";
        instantiationSmoothouter.StartInstantiating(frames, objects, Template, this, operationTag);
        RunAfterFrames(framesUntilNeeded, () =>
        {
            foreach (var (index, thing) in instantiationSmoothouter.FinalizeInstantiating(operationTag))
            {
                thing.Name = $"CreatedObj{run}_{index}";
                thing.Transform.LocalPosition = new Vector3(index);
                thing.Active = true;
            }
        });
    }
}
