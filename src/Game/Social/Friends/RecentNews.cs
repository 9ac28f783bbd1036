using Externals;

namespace Game;

/// <summary>Of whom the player was told lately: who does the same again and again is no news.</summary>
internal sealed class RecentNews(TimeSpan lasting)
{
    private const int MostRemembered = 500;

    private readonly Dictionary<string, DateTimeOffset> told = [];

    public bool TryTell(string? userId)
    {
        if (userId is null) return false;
        var now = TimeGetter.Source.GetUtcNow();
        if (told.TryGetValue(userId, out var before) && now - before < lasting) return false;
        if (told.Count >= MostRemembered) told.Clear();
        told[userId] = now;
        return true;
    }
}
