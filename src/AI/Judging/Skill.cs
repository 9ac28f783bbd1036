namespace BackgammonAI;

/// <summary>How well an opponent plays.</summary>
/// <param name="Loss">The points that it loses a decision on average, compared with the best turns that can be found.</param>
/// <param name="LooksAhead">Whether it also thinks of what the other side can roll.</param>
public readonly record struct Skill(float Loss, bool LooksAhead = false)
{
    private const float LossOfBeginner = 0.065f;
    private const float LossWithForesight = 0.01f;

    /// <summary>So many levels halve what is lost.</summary>
    private const float LevelsToHalve = 10;

    /// <summary>How strongly a player is drawn astray who loses so much. "./bench opponent" measures what he loses again.</summary>
    private static readonly (float Loss, float Temptation)[] measured =
        [(0, 0), (0.045f, 7.5f), (0.055f, 10.3f), (0.065f, 17.5f)];

    public static Skill Best => new(0, LooksAhead: true);

    /// <summary>Plays what seems best at first sight, and always the same.</summary>
    public static Skill Good => new(0);

    /// <summary>Somebody who has just learned the game wins two of three against this one.</summary>
    public static Skill Easy => new(2 * LossOfBeginner);

    /// <summary>How many times too much, at most, it can make of one thing that it wants.</summary>
    public float Temptation
    {
        get
        {
            var next = 1;
            while (next < measured.Length - 1 && Loss > measured[next].Loss) next++;
            var (from, to) = (measured[next - 1], measured[next]);
            return from.Temptation + ((to.Temptation - from.Temptation) * (Loss - from.Loss) / (to.Loss - from.Loss));
        }
    }

    /// <summary>
    /// A turn that seems to lose more at first sight is plainly wrong to this player, and tempts him no longer. Beginners see few such.
    /// </summary>
    public float MostLoss => 0.05f + (7 * Loss);

    /// <summary>The same for the first turn of a game: whoever has played for a while knows by heart how the rolls are opened.</summary>
    public float MostLossAtFirst => Loss < 0.045f ? 0.03f : MostLoss;

    /// <summary>The most points by which it misjudges a double.</summary>
    public float Doubt => 3 * Loss;

    public static Skill OfLevel(int level)
    {
        var loss = LossOfBeginner * MathF.Pow(0.5f, (level - 1) / LevelsToHalve);
        return new(loss, LooksAhead: loss < LossWithForesight);
    }
}
