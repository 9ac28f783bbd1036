using DataMainServer.AuthEmail;

namespace Game;

/// <summary>Whether the account has an address, and which.</summary>
public sealed class EmailLoginInfoForAuthRepStorage(ServerAddress server)
{
    public event Action? OnUpdate;

    public EmailLoginInfoForAuth? Info { get; private set; }

    public bool IsLinked => Info is { UserAlreadyLoggedInWithEmail: true };

    /// <summary>The account has no address yet, and the player could read the mail that confirms one.</summary>
    public bool CanLink => !IsLinked && server.MailFolder is not null;

    public void Set(EmailLoginInfoForAuth? info)
    {
        Info = info;
        OnUpdate?.Invoke();
    }

    public void MarkAsUsing(string? email) => Set(new() { UserAlreadyLoggedInWithEmail = true, LinkedEmail = email });
}
