namespace Game;

/// <summary>The wait after a message. Each makes the next one twice as long; silence makes it short again.</summary>
public sealed class ChatCooldown
{
    private const float Shortest = 3, Longest = 20, ForDevelopers = 2;

    private float emoteCooldown = Shortest, emoteSentTimer;

    public int SecondsLeft => (int)MathF.Ceiling(MathF.Max(0, emoteSentTimer));

    /// <summary>False while the last wait still runs.</summary>
    public bool TryBegin(bool isDeveloper)
    {
        if (emoteSentTimer > 0) return false;
        emoteSentTimer = emoteCooldown;
        emoteCooldown = MathF.Min(2 * emoteCooldown, isDeveloper ? ForDevelopers : Longest);
        return true;
    }

    public void Pass(float seconds)
    {
        if (emoteSentTimer > 0) emoteSentTimer -= seconds;
        else if (emoteCooldown > Shortest) emoteCooldown = MathF.Max(emoteCooldown - seconds, Shortest);
    }
}
