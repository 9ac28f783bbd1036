using DataMainServer.CollectablesService;
using Engine;
using Zuvo.Localization;

namespace Game;

/// <summary>What can be collected, by path, and the services that know it.</summary>
public static class CollectionsResources
{
    private const string Collection = CollectablesServiceConstants.DiceCollectablesId;

    private static bool isRegistered;

    public static void Register()
    {
        if (isRegistered) return;
        isRegistered = true;
        Resources.Register($"Collections/{Collection}/0", static () => new Dice
        {
            Id = 0, NameKey = LocKey.DICE_NAME_0, CanDropFromGiftbox = false, IsUnlockedByDefault = true,
        });
    }

    /// <summary>For the whole program.</summary>
    public static void Bind(Container project)
    {
        project.Bind(typeof(CollectableList), typeof(ICollectableList)).WithId(Collection).WithArguments(Collection);
        project.Bind(typeof(DiceSelectableManager), typeof(ICollectableManager), typeof(ISelectableManager)).WithId(Collection).WithArguments(Collection);
    }
}
