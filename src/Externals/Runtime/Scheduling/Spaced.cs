using Engine;

namespace Externals;

/// <summary>
/// What others could make the game do without end. The first few times it happens at once, as ever; then only once in a while, however
/// often it is asked for, and never later than that after the last time.
/// </summary>
/// <param name="rest">Real seconds that pay for one run.</param>
/// <param name="run">Changes what the player sees.</param>
/// <param name="part">Of the screen, whose buttons move: nothing happens as long as the player's hand is on it, or once it is gone.</param>
/// <param name="mayAnswer">Unless he has just pressed something: he may be waiting for this.</param>
public sealed class Spaced(float rest, Action run, SceneObject? part = null, bool mayAnswer = false)
{
    private const int MostAtOnce = 3;
    private const float BetweenLooks = 0.25f;

    private double paidUntil = double.NegativeInfinity;
    private bool isOwed;

    private static double Now => World.Current.Time.UnscaledNow;

    private bool IsInHand =>
        part.Exists() && World.Current.Input is var input && input.IsInHand(part) && !(mayAnswer && input.AwaitsAnswer);

    public void Ask()
    {
        if (isOwed) return;
        isOwed = true;
        double wait = paidUntil - ((MostAtOnce - 1) * rest) - Now;
        if (wait > 0) Run.AfterRealtime((float)wait, Do);
        else Do();
    }

    private void Do()
    {
        if (part is not null && !part.Exists()) return;
        if (IsInHand)
        {
            Run.AfterRealtime(BetweenLooks, Do);
            return;
        }
        isOwed = false;
        paidUntil = Math.Max(paidUntil, Now) + rest;
        run();
    }
}
