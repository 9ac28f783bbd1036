using Engine;

namespace Game;

/// <summary>One thing of a reward with its amount. It is there only when there is some of it.</summary>
public sealed class CurrencyRewardItem : Component
{
    public required Label AmountText { get; init; }

    public void Set(long amount) => (SceneObject.Active, AmountText.Text) = (amount > 0, GameUtil.FormatChips(amount));
}
