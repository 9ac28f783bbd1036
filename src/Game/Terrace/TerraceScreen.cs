using Engine;
using Externals;

namespace Game;

/// <summary>The first thing a player sees: the terrace, with the table set.</summary>
public sealed class TerraceScreen : Component
{
    public Button LeaveButton { get; init; } = null!;

    protected override void OnCreated() => LeaveButton.Clicked += ApplicationQuit.Quit;
}
