using Engine;

namespace Game;

/// <summary>Makes a page of the events pager open its dialog, which shrinks back into it.</summary>
public sealed class OpensEventDialog(string path) : Component
{
    [Inject] private readonly EventPages pages = null!;

    protected override void OnStarted() => GetComponent<Button>()!.Clicked += () => pages.Open(path);
}
