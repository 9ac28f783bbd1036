using DataMainServer.CollectablesService;
using Engine;

namespace Game;

/// <summary>
/// One set of emotes, to be picked from: a row of those that move, the finest in its middle, above a row of the still ones.
/// </summary>
public sealed class SetViewEmoteInGame : Component
{
    private const string Emotes = CollectablesServiceConstants.EmotesCollectablesId;
    private const int MostStill = 10, MostAnimated = 6;

    [Inject(Emotes)] private readonly ICollectionSets collectionSets = null!;
    [Inject(Emotes)] private readonly ICollectableManager collectableManager = null!;

    public event Action<CollectableEmote>? OnUnlockedItemClicked;

    public int SetId { get; init; } = CollectablesServiceConstants.DefaultSetId;

    public required Transform AnimatedEmoteContainer { get; init; }

    public required Transform NotAnimatedEmoteContainer { get; init; }

    /// <summary>Builds the button of one emote.</summary>
    public required Func<CollectableEmote, SceneObject> Item { get; init; }

    protected override void OnStarted()
    {
        var emotes = collectionSets.GetSet(SetId).Items.OfType<CollectableEmote>()
            .Where(emote => collectableManager.IsUnlocked(emote.Id)).OrderBy(static emote => emote.Id).ToList();
        var animated = emotes.Where(static emote => emote.Tier != SelectableItemTier.Common).Take(MostAnimated).ToList();
        if (animated.Find(static emote => emote.Tier == SelectableItemTier.Legendary) is { } finest)
        {
            animated.Remove(finest);
            animated.Insert(animated.Count / 2, finest);
        }
        Fill(AnimatedEmoteContainer, animated);
        Fill(NotAnimatedEmoteContainer, emotes.Where(static emote => emote.Tier == SelectableItemTier.Common).Take(MostStill));
    }

    private void Fill(Transform row, IEnumerable<CollectableEmote> emotes)
    {
        foreach (var emote in emotes)
        {
            var item = Item(emote);
            item.GetComponent<Button>()!.Clicked += () => OnUnlockedItemClicked?.Invoke(emote);
            item.Transform.SetParent(row, keepWorldPlace: false);
        }
    }
}
