using DataMainServer.AuthEmail;

namespace Game;

/// <summary>Whether the account has an address, and which.</summary>
public sealed class EmailLoginInfoForAuthRepStorage
{
    public event Action? OnUpdate;

    public EmailLoginInfoForAuth? Info { get; private set; }

    public bool IsLinked => Info is { UserAlreadyLoggedInWithEmail: true };

    public void Set(EmailLoginInfoForAuth? info)
    {
        Info = info;
        OnUpdate?.Invoke();
    }

    public void MarkAsUsing(string? email) => Set(new() { UserAlreadyLoggedInWithEmail = true, LinkedEmail = email });
}
