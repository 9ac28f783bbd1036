using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Says, once a game, that the last charge is spent.</summary>
public sealed class NoChargesMessage : ZuvoBehaviour
{
    private const float Seconds = 0.5f, ShownSeconds = 3;

    [Inject] private readonly ChargesManager chargesManager = null!;
    private bool noChargeMessageShown, isHiding;

    /// <summary>Switched off at first, and shown mirrored.</summary>
    public required Transform Message { get; init; }

    public required GroupAlpha CanvasGroup { get; init; }

    public required Button Button { get; init; }

    public void TryShowNoChargesMessage()
    {
        if (noChargeMessageShown) return;
        (noChargeMessageShown, Message.LocalScale, Message.SceneObject.Active) = (true, Vector3.Zero, true);
        Message.ScaleTo(new Vector3(-1, 1, 1), Seconds).Ease(Ease.OutBack).OnComplete(() => RunAfter(ShownSeconds, Hide));
        CanvasGroup.FadeTo(1, Seconds).Ease(Ease.InSine);
    }

    public void Hide()
    {
        if (isHiding) return;
        isHiding = true;
        Tweens.Kill(Message.SceneObject);
        Message.ScaleTo(0, Seconds).Ease(Ease.InBack).OnComplete(() => Message.SceneObject.Active = false);
        CanvasGroup.FadeTo(0, Seconds).Ease(Ease.InBack);
    }

    protected override void OnStarted()
    {
        Button.Clicked += Hide;
        chargesManager.OnChargesChange += OnChargesChange;
    }

    protected override void OnDestroyed() => chargesManager.OnChargesChange -= OnChargesChange;

    private void OnChargesChange()
    {
        if (chargesManager.TotalCharges == 0) TryShowNoChargesMessage();
    }
}
