using Externals;

namespace Game;

/// <summary>A dialog that nobody leaves without his reward: Escape, a tap outside and the close button all only ask.</summary>
public sealed class ClaimingDialog : DialogFadeTo
{
    public event Action? Dismissed;

    public override void CloseDialog() => Dismissed?.Invoke();

    public void Leave() => base.CloseDialog();
}
