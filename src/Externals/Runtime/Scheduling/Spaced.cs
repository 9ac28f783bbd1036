using Engine;

namespace Externals;

/// <summary>
/// What others could make the game do without end. The first few times it happens at once, as ever; then only once in a while, however
/// often it is asked for, and never later than that after the last time.
/// </summary>
/// <param name="rest">Real seconds that pay for one run.</param>
public sealed class Spaced(float rest, Action run)
{
    private const int MostAtOnce = 3;

    private double paidUntil = double.NegativeInfinity;
    private bool isOwed;

    private static double Now => World.Current.Time.UnscaledNow;

    private double Wait => paidUntil - ((MostAtOnce - 1) * rest) - Now;

    public void Ask()
    {
        if (isOwed) return;
        if (Wait <= 0)
        {
            Do();
            return;
        }
        isOwed = true;
        Run.AfterRealtime((float)Wait, () =>
        {
            isOwed = false;
            Do();
        });
    }

    private void Do()
    {
        paidUntil = Math.Max(paidUntil, Now) + rest;
        run();
    }
}
