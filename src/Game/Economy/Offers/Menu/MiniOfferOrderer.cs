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

    private bool isInitialOrderSet;

    /// <summary>By then each button has made up its mind whether it shows.</summary>
    public void ReorderNextFrame() => RunAfterFrames(2, () => isInitialOrderSet = true);

    public void ApplyPredefinedOrder()
    {
        var crowdedOut = SceneObject.Children.Where(static button => button.Active)
            .OrderByDescending(static button => button.GetComponent<MiniOfferButton>()?.Priority ?? MiniOfferButton.UsualPriority)
            .Skip(MAX_OFFERS_TO_SHOW);
        foreach (var button in crowdedOut.ToList()) button.Active = false;
    }

    // Buttons switch themselves on whenever their feature has news, and a seventh would lie on the player's name.
    protected override void OnLateUpdated()
    {
        if (isInitialOrderSet && CountShown() > MAX_OFFERS_TO_SHOW) ApplyPredefinedOrder();
    }

    private int CountShown()
    {
        int count = 0;
        for (int i = 0; i < Transform.ChildCount; i++) count += Transform.GetChild(i).SceneObject.Active ? 1 : 0;
        return count;
    }
}
