using Engine;
using Externals;
using Zuvo.Localization;
using static Game.ISetRewards;

namespace Game;

public sealed partial class SetRewardView
{
    public const float Width = 212;

    private readonly ThingGraphic chest = new() { Thing = Things.Chest };
    private readonly Label header = BrowsingLook.Words("", Theme.Round(19), At.Center);
    private readonly Label progressText = Writing.Line("", Theme.Round(24), At.Center);
    private readonly ProgressBar progress = new() { Tone = Theme.Sea };
    private readonly GlazedButton claimButton = new() { Text = LocText.CLAIM_BUTTON, Kind = ButtonKind.Lemon };
    private readonly Button infoButton = new();
    private readonly ItemNiche niche = new();

    /// <param name="offer">Stands at its foot, where the button of the claim will be.</param>
    public static ScreenObject Build(ScreenObject offer)
    {
        var view = new SetRewardView();
        return new ScreenObject("SetReward")
        {
            Components = [new Panel(), view],
            Children =
            [
                new ScreenObject("Header") { Place = (At.Top, 0, -12, Width - 24, 68), Components = [view.header] },
                new ScreenObject("Niche")
                {
                    Place = (At.Top, 0, -86, 156, 168),
                    Components = [view.niche, view.infoButton, new OpensDialog(CollectionsPromoDialog.Path)],
                    Children = [new ScreenObject("Chest") { Place = (At.Bottom, 0, 14, 120, 120), Components = [view.chest] }],
                },
                new ScreenObject("Count") { Place = (At.Top, 0, -264, Width - 24, 36), Components = [view.progressText] },
                new ScreenObject("Progress") { Place = (At.Top, 0, -304, 164, 16), Components = [view.progress] },
                new ScreenObject("ClaimSet") { Active = false, Place = (At.Bottom, 0, 24, 168, 52), Components = [view.claimButton] },
                offer.Placed(At.Bottom, 0, 20, Width - 28, 130),
            ],
        };
    }

    private void Dress(RewardState state)
    {
        (header.Text, chest.Thing, niche.Tone) = state switch
        {
            RewardState.CanClaim => (LocText.COLLECT_YOUR_REWARD, Things.Chest, Theme.LemonDeep),
            RewardState.AlreadyClaimed => (LocText.REWARD_COLLECTED, Wares.Chest, Theme.Sea),
            _ => (LocText.COMPLETE_COLLECTION_GET_REWARD, Things.Chest, Theme.Sea),
        };
        niche.IsGilded = state != RewardState.CanNotClaim_NotEnoughItems;
        infoButton.Enabled = !niche.IsGilded;
    }
}
