namespace BackgammonAI;

/// <summary>How well an opponent plays.</summary>
/// <param name="Loss">The points that it loses a decision on average, compared with the best turns that can be found.</param>
/// <param name="LooksAhead">Whether it also thinks of what the other side can roll.</param>
public readonly record struct Skill(float Loss, bool LooksAhead = false)
{
    private const float LossOfBeginner = 0.08f;
    private const float LossWithForesight = 0.01f;

    /// <summary>So many levels halve what is lost.</summary>
    private const float LevelsToHalve = 9;

    /// <summary>
    /// How much tempts players who lose so much. The good ones aren't tempted less, but see what is wrong. "./bench opponent" measures
    /// what they lose again.
    /// </summary>
    private static readonly (float Loss, float Temptation)[] measured =
        [(0, 3), (0.03f, 3), (0.04f, 4), (0.0588f, 11), (0.07f, 40), (0.08f, 700)];

    public static Skill Best => new(0, LooksAhead: true);

    /// <summary>Plays what seems best at first sight, and always the same.</summary>
    public static Skill Good => new(0);

    /// <summary>How many points what it wants most can seem to be worth.</summary>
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
    public float MostLoss => (6 * Loss) + (100 * Loss * Loss);

    /// <summary>The most points by which it misjudges a double.</summary>
    public float Doubt => 3 * Loss;

    public static Skill OfLevel(int level)
    {
        var loss = LossOfBeginner * MathF.Pow(0.5f, (level - 1) / LevelsToHalve);
        return new(loss, LooksAhead: loss < LossWithForesight);
    }
}
