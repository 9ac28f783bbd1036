using System.Numerics;
using Engine;

namespace Externals;

/// <summary>Lets short texts pop up at a point, like "+1" over a counter; each drifts down and is gone in half a second.</summary>
public sealed class BrieflyShownText : ZuvoBehaviour
{
    private const string TemplatePath = "UI/BrieflyShownText";

    /// <summary>How far texts are strewn, so that several at once can be told apart.</summary>
    private const float Strewing = 60;

    /// <summary>How far a text drifts down in each of its two steps.</summary>
    private const float Drift = 24;

    [Inject] private Container instantiator = null!;
    private SceneObjectPool? sceneObjectPool;

    /// <param name="text">What it says.</param>
    /// <param name="position">Of the world; only its x and y count.</param>
    public void ShowWorldPos(string text, Vector3 position)
    {
        if (Take(text) is not { } rect) return;
        rect.Position = position with { Z = Transform.Parent?.Position.Z ?? 0 };
        Animate(rect);
    }

    public void ShowScreenPos(string text, Vector2 position)
    {
        if (Take(text) is not { } rect) return;
        rect.LocalPosition = new Vector3(Rect.FromScreen(position), 0);
        Animate(rect);
    }

    protected override void OnDestroyed() => sceneObjectPool?.CleanupAll();

    private RectTransform? Take(string text)
    {
        sceneObjectPool ??= new SceneObjectPool(new InstantiationFromTemplateInResources(TemplatePath, instantiator, Transform));
        if (sceneObjectPool.Get() is not { } shown) return null;
        shown.Transform.SetParent(Transform, keepWorldPlace: false);
        shown.Transform.LocalRotation = Quaternion.Identity;
        shown.Transform.LocalScale = Vector3.One;
        shown.GetComponentInChildren<Label>(includeInactive: true)?.Text = text;
        return shown.Rect;
    }

    private void Animate(RectTransform rect)
    {
        var group = rect.SceneObject.GetOrAddComponent<GroupAlpha>()!;
        Tweens.Kill(rect);
        Tweens.Kill(group);
        group.Alpha = 0;
        float far = SharedRandom.Value;
        float side = MathF.Sign(SharedRandom.Range(-1f, 1f));
        var start = rect.AnchoredPosition + (new Vector2(far, SharedRandom.Range(-far / 2, far / 2)) * side * Strewing);
        rect.AnchoredPosition = start;
        Tweens.Sequence()
            .Append(rect.AnchorTo(start - new Vector2(0, Drift), 0.2f).Ease(Ease.InSine))
            .Join(group.FadeTo(1, 0.2f).Ease(Ease.InSine))
            .Join(rect.ScaleTo(1.2f, 0.2f).Ease(Ease.InSine))
            .Append(rect.AnchorTo(start - new Vector2(0, 2 * Drift), 0.15f).Ease(Ease.OutSine))
            .Join(group.FadeTo(0, 0.36f).Ease(Ease.OutSine))
            .Join(rect.ScaleTo(1, 0.36f).Ease(Ease.OutSine))
            .OnComplete(() => sceneObjectPool!.CleanUp(rect.SceneObject));
    }
}
