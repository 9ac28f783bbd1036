using Engine;
using Externals;

namespace Game;

/// <summary>Gives a scene what all its earnings need: the usual flight of each currency, and the spare counters.</summary>
public sealed class DefaultEarningAnimationsSetter
{
    private static readonly Template<ScreenCanvas> Spares = new(CounterLook.Spares);

    // At once: a screen may earn something as soon as it wakes.
    public DefaultEarningAnimationsSetter(EarningAnimatorManager manager, EarningAnimations animations, EarningKinds kinds, Container scene)
    {
        manager.AddDefaultAnimation(kinds.Coins, animations.DefaultCoinsAnimation);
        manager.AddDefaultAnimation(kinds.Charges, animations.DefaultChargesAnimation);
        scene.CreateTree(Spares);
    }
}
