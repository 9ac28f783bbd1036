namespace Game;

/// <summary>
/// What stood in a chat when it closed, or couldn't be sent. A double, a game's end or a lost connection closes it while the player
/// writes, so it waits for him there.
/// </summary>
public sealed class ChatDrafts(UserRepStorage userRepStorage)
{
    private readonly Dictionary<(string? UserId, string Chat), Draft> drafts = [];

    public void Keep(string chat, Draft draft) => drafts[KeyOf(chat)] = Take(chat).With(draft);

    public Draft Take(string chat) => drafts.Remove(KeyOf(chat), out var draft) ? draft : new();

    private (string?, string) KeyOf(string chat) => (userRepStorage.UserRepData?.UserId, chat);

    public sealed record Draft(string Text = "", byte[]? Clip = null)
    {
        public Draft With(Draft other) =>
            new(Text.Length == 0 || other.Text.Length == 0 ? Text + other.Text : $"{Text.TrimEnd()} {other.Text}", other.Clip ?? Clip);
    }
}
