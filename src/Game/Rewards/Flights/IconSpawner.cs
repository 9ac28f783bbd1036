using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Flies copies of any icon from one screen point to another, one behind the other. It counts nothing.</summary>
public sealed class IconSpawner : ZuvoBehaviour
{
    private const float Swollen = 1.8f;

    private static readonly Template<ScreenCanvas> IconSpawnerCanvas = new(static () => new ScreenObject(nameof(IconSpawnerCanvas))
    {
        Components = [new ScreenCanvas { Depth = EarningDepths.Flights }, new GroupAlpha { BlocksPointer = false }],
    });

    [Inject] private readonly Container container = null!;

    private ScreenCanvas? canvas;
    private int activeIconCount;

    /// <summary>Seconds within which all copies set out.</summary>
    public float SpawnTime { get; set; } = 0.5f;

    /// <summary>Seconds for which a copy outlives its arrival.</summary>
    public float DestroyAfter { get; set; } = 1;

    /// <summary>Degrees by which a copy may lean.</summary>
    public float MaxRotation { get; set; } = 15;

    /// <summary>A copy flies for <paramref name="duration"/> real seconds. The actions hear of each arrival, and of the last.</summary>
    public void SpawnIcon(
        Template icon, Vector2 fromScreenSpace, Vector2 toScreenSpace, float duration, int count,
        Action<SceneObject>? onDestroyIcon = null, Action? onDestroyLastIcon = null)
    {
        canvas ??= container.Create(IconSpawnerCanvas);
        canvas.SceneObject.Active = true;
        var flights = Tweens.Sequence().For(this).Unscaled();
        for (int i = 0; i < count; i++)
        {
            var copy = container.CreateTree(icon, canvas.Transform).Transform;
            (copy.LocalPosition, copy.LocalScale) = (new(canvas.Rect.FromScreen(fromScreenSpace), 0), Vector3.Zero);
            copy.LocalEulerAngles = new(0, 0, SharedRandom.Range(-MaxRotation, MaxRotation));
            activeIconCount++;

            float start = SpawnTime * i / count, quarter = duration / 4;
            flights.Insert(0, copy.ScaleTo(1, start).Ease(Ease.InOutCubic))
                .Insert(start, copy.MoveLocalTo(new(canvas.Rect.FromScreen(toScreenSpace), 0), duration).Ease(Ease.InOutCubic))
                .Insert(start, copy.ScaleTo(Swollen, quarter).Ease(Ease.OutCubic))
                .Insert(start + (3 * quarter), copy.ScaleTo(0, quarter).Ease(Ease.InCubic))
                .CallAt(start + duration, () => Arrive(copy.SceneObject, onDestroyIcon));
        }
        flights.OnComplete(() => onDestroyLastIcon?.Invoke());
    }

    private void Arrive(SceneObject copy, Action<SceneObject>? onDestroyIcon)
    {
        onDestroyIcon?.Invoke(copy);
        if (--activeIconCount == 0) canvas!.SceneObject.Active = false;
        RunAfterIndependent(DestroyAfter, copy.Destroy);
    }
}
