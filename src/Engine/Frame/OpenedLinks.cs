namespace Engine;

/// <summary>The links with which the player opens the program. They are anybody's text.</summary>
public sealed class OpenedLinks
{
    /// <summary>A link was opened while the program runs.</summary>
    public event Action<string>? Activated;

    /// <summary>The one that started it.</summary>
    public string? LaunchUrl { get; set; }

    public void Activate(string url) => Activated?.Invoke(url);
}
