using Engine;
using SkiaSharp;

namespace Game;

/// <summary>Tabs for an avatar that is put together part by part. Men have one for beards, women one for accessories.</summary>
public sealed class AvatarDialogTabs : Component
{
    public enum Part { Head, Hair, Face, Glasses, FacialHair, FemaleAccessories, Hats }

    /// <param name="Button">Opens it.</param>
    /// <param name="Face">Coloured by whether it is open.</param>
    /// <param name="Panels">For men and for women, or one for both.</param>
    public sealed record Tab(Button Button, Graphic Face, params SceneObject[] Panels);

    public required IReadOnlyDictionary<Part, Tab> Tabs { get; init; }

    public required SKColor EnabledColor { get; init; }

    public required SKColor DisabledColor { get; init; }

    public Part? Shown { get; private set; }

    public void ShowTab(Part shown)
    {
        Shown = shown;
        foreach (var (part, tab) in Tabs)
        {
            tab.Face.Color = part == shown ? EnabledColor : DisabledColor;
            foreach (var panel in tab.Panels) panel.Active = part == shown;
        }
    }

    /// <param name="gender">"M", or anything else for a woman.</param>
    public void SetGender(string gender)
    {
        var (offered, hidden) = gender == "M" ? (Part.FacialHair, Part.FemaleAccessories) : (Part.FemaleAccessories, Part.FacialHair);
        (Tabs[offered].Button.SceneObject.Active, Tabs[hidden].Button.SceneObject.Active) = (true, false);
        if (Shown == hidden) ShowTab(offered);
    }

    protected override void OnCreated()
    {
        foreach (var (part, tab) in Tabs) tab.Button.Clicked += () => ShowTab(part);
    }
}
