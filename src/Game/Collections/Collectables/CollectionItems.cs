/*
 * Fills Resources with four collections: their items, the icons that need painting, and a
 * configuration for each. Register calls Add once per collection; Add sends each catalogue entry
 * through the factory of its kind (Die, Board, Frame or Emote) and then through Complete, which
 * lays the catalogue's values over the result. Pictures, models and sounds are registered as
 * recipes, to be run when asked for. All this has to happen before a CollectableList or
 * CollectableConfig is constructed, since both load in their constructors.
 */
using DataMainServer.CollectablesService;
using Engine;
using Externals;
using Zuvo.Localization;
using static DataMainServer.CollectablesService.CollectablesServiceConstants;

namespace Game;

/// <summary>Makes the game's items from the catalogue, and registers them with their pictures, models and sounds.</summary>
internal static class CollectionItems
{
    /// <summary>The boards of the rooms are known to the table by these names, whoever owns them.</summary>
    private static readonly Dictionary<int, string> RoomBoards =
        new() { [1] = "BoardA", [2] = "BoardB", [3] = "BoardC", [4] = "BoardF", [5] = "BoardH", [109] = "BoardView_102" };

    public static void Register()
    {
        // Shared by all dice: Die puts these three paths into each item, so they are registered
        // once, outside the factory.
        Resources.Register("ItemIcons/DieMask", static () => ItemPainter.DieShape());
        Resources.Register("ItemIcons/DieOutline", static () => ItemPainter.DieShape(line: 4));
        Resources.Register("ItemIcons/DieGlow", static () => ItemPainter.DieShape(blur: 3));
        Add(Die, new SelectableConfigData
        {
            CollectionNameKey = LocKey.DICE, CollectionItemNameKey = LocKey.DICE, UnknownCollectableNameKey = LocKey.DICE_NAME_UNKNOWN,
            OrderImportanceInMenuCollectionsDialog = 4, SupportsDisplayingInUserProfileDialog = true, AllowBuyingSet = true,
            EnableSelectingInMenuDialog = true,
            ShownByItemId = 7, BackgroundColor = Theme.Sea.Shade(0.2f), BackgroundPattern = Patterns.Dots,
        }, DiceCollectablesId);
        Add(Board, new SelectableConfigData
        {
            CollectionNameKey = LocKey.BOARDS, CollectionItemNameKey = LocKey.BOARD, UnknownCollectableNameKey = LocKey.UNKNOWN_BOARD,
            OrderImportanceInMenuCollectionsDialog = 3, SupportsDisplayingInUserProfileDialog = true, AllowBuyingSet = true,
            EnableSelectingInMenuDialog = true, AllowSwitchToSameIdAsSelectedBefore = true,
            TooManyChangesKey = LocKey.BOARD_TOO_MANY_SELECTIONS_TEXT, DefaultKey = LocKey.DICE_GAME_PANEL_DEFAULT_BOARD_TEXT,
            TryNewKey = LocKey.DICE_GAME_PANEL_NEW_BOARD_TEXT, UnlockedKey = LocKey.DICE_GAME_PANEL_UNLOCKED_BOARD_TEXT,
            LockedKey = LocKey.LOCKED_BOARDS, OpenGiftboxesKey = LocKey.BOARD_LOCKED_OPEN_GIFTBOXES,
            RecentlyUsedKey = LocKey.RECENTLY_USED_BOARDS, NotEnoughChargesKey = LocKey.NOT_ENOUGH_CHARGES_TO_SWITCH_BOARD,
            WaitTurnsKey = LocKey.WAIT_X_TURNS_TO_CHANGE_UR_BOARD, Sound1 = Deferred("Sounds/BoardSwitch", BoardSwitchSound),
            ShownByItemId = 1, BackgroundColor = Theme.Aegean, BackgroundPattern = Patterns.Harlequin,
        }, BoardsCollectablesId);
        Add(Frame, new SelectableConfigData
        {
            CollectionNameKey = LocKey.AVATAR_FRAMES, CollectionItemNameKey = LocKey.FRAME, OrderImportanceInMenuCollectionsDialog = 2,
            EnableSelectingInMenuDialog = true, CollectionDialog_ShouldDisplayRewardView = false,
            CollectionDialog_RemoveSetRowAndMakeSetViewBigger = true, FooterTextEnabledInNewXUnlockedDialog = false,
            ShownByItemId = 6, BackgroundColor = Theme.Leaf.Shade(0.15f), BackgroundPattern = Patterns.Leaves,
        }, AvatarFramesCollectablesId);
        Add(Emote, new SelectableConfigData
        {
            CollectionNameKey = LocKey.EMOTES_COLLECTION_NAME, CollectionItemNameKey = LocKey.EMOTE_SINGULAR_ITEM_NAME,
            OrderImportanceInMenuCollectionsDialog = 1, AllowSwitchToSameIdAsSelectedBefore = true,
            FooterTextEnabledInNewXUnlockedDialog = false,
            ShownByItemId = 4, BackgroundColor = Theme.Bloom.Shade(0.15f), BackgroundPattern = Patterns.Bubbles,
        }, EmotesCollectablesId);
    }

    /// <summary>
    /// The id in an item's path is padded to four digits so that the order of the texts is that of
    /// the numbers: 0012 comes before 0109, whereas 109 would come before 12.
    /// </summary>
    private static void Add(Func<CatalogueItem, Collectable> make, SelectableConfigData config, string collectionId)
    {
        // Building the dictionary runs each factory once, which matters because factories also
        // register assets. It throws if two entries of a collection have the same id.
        var items = ItemCatalogue.Of(collectionId).Select(entry => Complete(make(entry), entry)).ToDictionary(static item => item.Id);
        // They are loaded in the order of their paths.
        foreach (var item in items.Values) Resources.Register($"Collections/{collectionId}/{item.Id:0000}", () => item);
        // The index is an item's id and not a position: each collection needs an item 0, whose
        // shape the picture for unknown items is made from. It is looked up when the recipe runs.
        var unknown = Deferred($"ItemIcons/{collectionId}/Unknown", () => ItemPainter.UnknownIcon(items[0]));
        // These two pictures replace whatever the given configuration had for them; the rest is
        // kept.
        Resources.Register(CollectableConfig.PathOf(collectionId), () => config with
        {
            UnknownCollectableIcon = unknown,
            NoItemsSpriteInUserProfileDialog = unknown,
        });
    }

    /// <summary>
    /// Copying a record with new values keeps its actual type, so a Dice or SelectableBoard passed
    /// in as a Collectable comes out as the same kind with its own fields intact. Values set here
    /// win over those of the factory.
    /// </summary>
    private static Collectable Complete(Collectable kind, CatalogueItem entry)
    {
        var item = kind with
        {
            CollectionId = entry.CollectionId,
            Id = entry.Id,
            Tier = (SelectableItemTier)entry.Tier,
            SetId = entry.SetId,
            CanDropFromGiftbox = entry.CanDropFromGiftbox,
            IsUnlockedByDefault = entry.IsUnlockedByDefault,
            BoundSeasonPassNumber = entry.BoundSeasonPassNumber,
        };
        // An icon from the factory is kept. Otherwise one is painted from the completed item, so
        // the painter sees its final id and tier.
        return item.HasIcon ? item
            : item with { DeferredIcon = Deferred($"ItemIcons/{item.CollectionId}/{item.Id}", () => ItemPainter.Icon(item)) };
    }

    /// <summary>
    /// Each tier builds on the one below. A Common die has at most a model of its own, a Rare one
    /// adds the doubles effect and a roll sound, and a Legendary one adds glitter, an effect over
    /// the board and a looping sound. The early returns mark these steps, so their order matters.
    /// </summary>
    private static Dice Die(CatalogueItem entry)
    {
        var dice = new Dice
        {
            NameKey = $"DICE_NAME_{entry.Id}",
            MaskSpriteProxy = new("ItemIcons/DieMask"), OutlineSpriteProxy = new("ItemIcons/DieOutline"),
            GlowSpriteProxy = new("ItemIcons/DieGlow"),
        };
        // A die without a design keeps only the shared sprites, and no model is registered for it.
        if (DiceDesigns.Of(entry.Id) is not { } design) return dice;
        // Taken from the entry because the item's own Tier is still the default, Common, until
        // Complete has run.
        var tier = (SelectableItemTier)entry.Tier;
        // The emblem is passed as a path and registered further down, for Legendary dice only, the
        // same tier that uses it here.
        Resources.Register($"Views/Dice/dice_{entry.Id}", () => new Template<SpaceBox>(
            () => tier == SelectableItemTier.Legendary ? DiceEffects.ProudDie(design, $"DiceEffects/{entry.Id}/Emblem") : DieLook.Build(design)));
        if (tier == SelectableItemTier.Common) return dice;
        dice = dice with
        {
            DoublesEffectTemplateProxy = Deferred($"DiceEffects/{entry.Id}/Doubles", () => DiceEffects.Doubles(design)),
            RollSoundProxy = Deferred($"DiceEffects/{entry.Id}/Roll", () => DiceSounds.Roll(entry.Id, design)),
            RollSoundDelay = DiceSounds.RollDelay,
        };
        if (tier == SelectableItemTier.Rare) return dice;
        Resources.Register($"DiceEffects/{entry.Id}/Emblem", () => DiceEffects.Glitter(design));
        return dice with
        {
            BoardEffectTemplateProxy =
                Deferred($"DiceEffects/{entry.Id}/Board", () => DiceEffects.OverBoard(design, DiceEffects.DriftOf(entry.Id))),
            LoopingSoundProxy = Deferred($"DiceEffects/{entry.Id}/Loop", () => DiceSounds.Loop(entry.Id)),
            FlipBoardEffectAsMirror = true,
        };
    }

    private static SelectableBoard Board(CatalogueItem entry)
    {
        var board = new SelectableBoard { NameKey = $"BOARD_NAME_{entry.Id:000}", BoundGroupId = entry.BoundGroupId };
        // The default board keeps its empty path, which stands for the board of the room, and so
        // must not reach the registration below.
        if (entry.Id == CollectableManager.DEFAULT_COLLECTABLE_ID) return board;
        // Boards of the rooms already have a name and are not added here. For others the failed
        // lookup leaves name null, and the call sets it: item 12 becomes Board_012, with the path
        // Views/Boards/Board_012.
        if (!RoomBoards.TryGetValue(entry.Id, out string? name))
            TableWing.AddBoard(name = $"Board_{entry.Id:000}", () => BoardDesigns.Of(entry.Id));
        return board with { BoardTexturePathInResources = $"Views/Boards/{name}" };
    }

    /// <summary>A cloth is drawn over the table, and the new board settles.</summary>
    private static AudioClip BoardSwitchSound() => new Synthesizer(1.6f).Breathe(0, 0.9f, 500, 2600, 0.6f, swell: 0.6f)
        .Strike(Body.Bar, GameSoundRecipes.G4, at: 0.55f, level: 0.5f).Strike(Body.Bar, GameSoundRecipes.D5, at: 0.7f, level: 0.6f)
        .Strike(Body.Box, 200, at: 0.9f, level: 0.5f).Room(0.1f).ToClip("Board switch", Loudness.Soft);

    /// <summary>
    /// Needs no icon of its own, as Complete has one painted. The number is padded here,
    /// AVATAR_FRAME_NAME_006, unlike in the names of dice.
    /// </summary>
    private static SelectableAvatarFrame Frame(CatalogueItem entry) => new() { NameKey = $"AVATAR_FRAME_NAME_{entry.Id:000}" };

    /// <summary>Common emotes stand still; the others move.</summary>
    private static CollectableEmote Emote(CatalogueItem entry)
    {
        // Only names paths and registers nothing, unlike the factory for dice.
        var emote = new CollectableEmote
        {
            NameKey = $"EMOTE_NAME_{entry.Id:000}",
            DeferredIcon = new($"Emotes/Icons/{entry.Id}"), SingleUseSound = new($"Emotes/Sounds/{entry.Id}"),
        };
        // Tests the entry's tier, since the emote's own is still Common here and would make all of
        // them stand still.
        return (SelectableItemTier)entry.Tier == SelectableItemTier.Common ? emote : emote with
        {
            SingleUseEmoteTemplate = new($"Emotes/SingleUse/{entry.Id}"),
            LoopedEmoteTemplate = new($"Emotes/Looped/{entry.Id}"),
        };
    }

    /// <summary>
    /// Registers the recipe and returns a proxy for the same path, so the two can't drift apart.
    /// The recipe is not run here, and may therefore use assets that are registered later.
    /// </summary>
    private static DeferredAssetAlwaysProxy<T> Deferred<T>(string path, Func<T> recipe) where T : class
    {
        Resources.Register(path, recipe);
        return new DeferredAssetAlwaysProxy<T>(path);
    }
}
