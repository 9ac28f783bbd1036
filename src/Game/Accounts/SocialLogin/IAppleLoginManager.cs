namespace Game;

/// <summary>The login that some systems have built in.</summary>
public interface IAppleLoginManager
{
    event Action? OnLoginStateChanged;

    bool Supported { get; }

    bool LoggedIn { get; }

    string? LoggedInUserId { get; }

    void Login();
}

/// <summary>A desktop has none.</summary>
public sealed class AppleLoginManagerDummy : IAppleLoginManager
{
    public event Action? OnLoginStateChanged { add { } remove { } }

    public bool Supported => false;

    public bool LoggedIn => false;

    public string? LoggedInUserId => null;

    public void Login()
    {
    }
}
