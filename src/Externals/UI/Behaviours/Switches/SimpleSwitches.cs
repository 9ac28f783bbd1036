using Engine;

namespace Externals;

/// <summary>For what offers to take adverts away: who has never met one shall not be told of them.</summary>
public sealed class HideIfPlayerHasNeverSeenAds : Component
{
    [Inject] private readonly LocalStatsService localStatsService = null!;

    protected override void OnCreated()
    {
        if (localStatsService.Stats.InterstitialAdsShowAttempts < 1) SceneObject.Active = false;
    }
}

/// <summary>The graphic on its object is seen only while the toggle there is off.</summary>
public sealed class DisableImageWhenToggled : Component
{
    protected override void OnCreated()
    {
        var (toggle, image) = (GetComponent<Toggle>()!, GetComponent<Graphic>()!);
        image.Enabled = !toggle.IsOn;
        toggle.ValueChanged += isOn => image.Enabled = !isOn;
    }
}

/// <summary>Pressed, its object comes to lie on top of its siblings.</summary>
public sealed class SetAsLastSiblingAfterTouch : Component, IPointerDown
{
    public void OnPointerDown(PointerEvent e) => Transform.SetAsLastSibling();
}
