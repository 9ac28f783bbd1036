using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Where its object stands while the menu is tall. In a wide menu, and elsewhere, the object stays where it was built.</summary>
/// <param name="put">Places it, as if screens ran from the left.</param>
public sealed class TallMenuPlace(Action<RectTransform, TallMenu> put) : Component
{
    private (Vector2 Min, Vector2 Max, Vector2 Pivot, Vector2 Place, Vector2 Size)? usual;
    private MainMenuAspectRatioHandler? menu;
    private bool isScaled;

    protected override void OnEnabled()
    {
        menu = SceneObject.GetComponentInParent<MainMenuAspectRatioHandler>();
        menu?.Changed += Fit;
        Fit();
    }

    protected override void OnDisabled() => menu?.Changed -= Fit;

    private void Fit()
    {
        if (usual is { } place) (Rect.AnchorMin, Rect.AnchorMax, Rect.Pivot, Rect.AnchoredPosition, Rect.SizeDelta) = place;
        if (isScaled) Rect.LocalScale = Vector3.One;
        (usual, isScaled) = (null, false);
        if (menu?.Tall is not { } tall) return;
        usual = (Rect.AnchorMin, Rect.AnchorMax, Rect.Pivot, Rect.AnchoredPosition, Rect.SizeDelta);
        var scale = Rect.LocalScale;
        TurnRound();
        put(Rect, tall);
        TurnRound();
        isScaled = Rect.LocalScale != scale;
    }

    private void TurnRound()
    {
        if (Reading.IsFromRight) Reading.TurnRound(Rect);
    }
}

public static class TallMenuPlaces
{
    /// <summary>Gives it a <see cref="TallMenuPlace"/>.</summary>
    public static ScreenObject InTallMenu(this ScreenObject part, Action<RectTransform, TallMenu> put)
    {
        part.AddComponent(new TallMenuPlace(put));
        return part;
    }

    /// <summary>The same for a tall menu that isn't broad.</summary>
    public static ScreenObject InNarrowMenu(this ScreenObject part, Action<RectTransform> put) => part.InTallMenu((place, tall) =>
    {
        if (!tall.IsBroad) put(place);
    });

    /// <summary>The same for a tall menu whose cards are as low as strips.</summary>
    public static ScreenObject InLowMenu(this ScreenObject part, Action<RectTransform> put) => part.InTallMenu((place, tall) =>
    {
        if (tall.HasLowCards) put(place);
    });
}
