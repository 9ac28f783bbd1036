using Engine;
using Externals;

namespace Game;

/// <summary>Beside a button of the offer row: the higher its priority, the surer its place when the row is full.</summary>
public sealed class MiniOfferButton(int priority) : Component
{
    public const int UsualPriority = 50;

    public int Priority => priority;
}

/// <summary>The offer row. Timed offers stand first, then the fixed buttons as they are listed; there is room for six.</summary>
public sealed class MiniOfferOrderer : ZuvoBehaviour
{
    public const int MAX_OFFERS_TO_SHOW = 6;

    /// <summary>By then each button has made up its mind whether it shows.</summary>
    public void ReorderNextFrame() => RunAfterFrames(2, ApplyPredefinedOrder);

    public void ApplyPredefinedOrder()
    {
        var crowdedOut = SceneObject.Children.Where(static button => button.Active)
            .OrderByDescending(static button => button.GetComponent<MiniOfferButton>()?.Priority ?? MiniOfferButton.UsualPriority)
            .Skip(MAX_OFFERS_TO_SHOW);
        foreach (var button in crowdedOut.ToList()) button.Active = false;
    }
}
