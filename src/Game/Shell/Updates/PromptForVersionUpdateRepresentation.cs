namespace Game;

/// <summary>Whether the server, at the last sign-in, suggested a newer version.</summary>
public sealed class PromptForVersionUpdateRepresentation
{
    public bool ShouldPromptForVersionUpdate { get; private set; }

    public void Set(bool promptForVersionUpdate) => ShouldPromptForVersionUpdate = promptForVersionUpdate;
}
