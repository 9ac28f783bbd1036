/*
 * Chooses at the start between the rewarded and the plain look of the invitation dialog, using the
 * scene objects that Build hands in.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>Offers the ways to invite a friend, with or without the promise of a gift.</summary>
public sealed partial class SharingInviteDialog : ZuvoBehaviour
{
    public const string Path = "UI/SpecialOffers/Dialogs/FriendInviteDialog";

    public required SceneObject StateWithRewards { get; init; }

    public required SceneObject StateWithoutRewards { get; init; }

    public required SceneObject Gift { get; init; }

    public required FadeInOutBase TextFromInviteFriendsQuest { get; init; }

    /// <summary>
    /// The fade begins 0.35 seconds after the call; OnStarted leaves the hint alone.
    /// </summary>
    public void ShowTextFromQuest() => RunAfter(0.35f, () => TextFromInviteFriendsQuest.FadeIn());

    protected override void OnStarted()
    {
        // The gift picture follows the rewarded text, so no gift is shown beside the plain one.
        bool isRewarded = FriendInvitationLink.AreRewardsEnabled;
        (StateWithRewards.Active, Gift.Active, StateWithoutRewards.Active) = (isRewarded, isRewarded, !isRewarded);
    }
}
