using Engine;
using Externals;

namespace Game;

/// <summary>The light goes down when the player has lost, and comes back behind the dialog.</summary>
public sealed class GameLoseAnimController : ZuvoBehaviour
{
    private const float Dimmed = 0.5f, DimSeconds = 2, BrightenSeconds = 4;

    /// <summary>Narrow screens see more of the table already.</summary>
    private const float LeastZoom = 1.06f;

    [Inject("MainCamera")] private readonly Camera mainCamera = null!;

    /// <summary>In degrees.</summary>
    public float EndFieldOfView { get; init; } = 25;

    public float ZoomOutDuration { get; init; } = 3;

    /// <summary>Covers the table.</summary>
    public required Graphic FadeOutImage { get; init; }

    public AudioUnit? LoseSound { get; init; }

    /// <param name="onComplete">It is dark.</param>
    public void PlayAnimation(Action onComplete)
    {
        var image = FadeOutImage;
        image.SceneObject.Active = true;
        image.Alpha = 0;
        Tweens.Sequence().For(image)
            .Append(image.FadeTo(Dimmed, DimSeconds).Ease(Ease.InSine))
            .Append(image.FadeTo(0, BrightenSeconds).Ease(Ease.OutSine))
            .OnComplete(() => image.SceneObject.Active = false);
        mainCamera.FieldOfViewTo(Math.Max(EndFieldOfView, mainCamera.FieldOfView * LeastZoom), ZoomOutDuration).Ease(Ease.OutCubic);
        RunAfter(DimSeconds, onComplete);
        LoseSound?.Play();
    }

    protected override void OnCreated() => FadeOutImage.SceneObject.Active = false;
}
