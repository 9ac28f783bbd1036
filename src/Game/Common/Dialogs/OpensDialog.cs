using Engine;
using Externals;

namespace Game;

/// <summary>Makes the button beside it open a dialog.</summary>
public sealed class OpensDialog(string path) : Component
{
    [Inject] private readonly DialogManager dialogManager = null!;

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () => dialogManager.CreateDialog(path);
}
