using Engine;

namespace Externals;

/// <summary>Stands for a button somewhere else in the tree: for code that knows only the root of a template.</summary>
public sealed class ButtonExtension : Component
{
    public Button Underlying { get; set; } = null!;

    public event Action? OnClick
    {
        add => Underlying.Clicked += value;
        remove => Underlying.Clicked -= value;
    }

    public bool Interactable
    {
        get => Underlying.Interactable;
        set => Underlying.Interactable = value;
    }
}
