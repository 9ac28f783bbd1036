namespace Game;

/// <summary>What couldn't be sent, and whose chat has closed since: a lost connection takes the whole scene with it.</summary>
public sealed class ChatDrafts(UserRepStorage userRepStorage)
{
    private readonly Dictionary<(string? UserId, string Chat), Draft> drafts = [];

    public void Keep(string chat, Draft draft) => drafts[KeyOf(chat)] = Take(chat).With(draft);

    public Draft Take(string chat) => drafts.Remove(KeyOf(chat), out var draft) ? draft : new();

    private (string?, string) KeyOf(string chat) => (userRepStorage.UserRepData?.UserId, chat);

    public sealed record Draft(string Text = "", byte[]? Clip = null)
    {
        public Draft With(Draft other) => new($"{Text} {other.Text}".Trim(), other.Clip ?? Clip);
    }
}
