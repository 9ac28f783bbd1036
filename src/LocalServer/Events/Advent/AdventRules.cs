/*
 * Holds the calendar's settings and derives from an occurrence when its doors close and which dice
 * it brings. Check rejects figures that this arithmetic or the client's picture can't bear.
 */
using DataMainServer.CollectablesService;

namespace LocalServer;

[DataFile("advent.json")]
public sealed record AdventRules(int KeysPerDay, int LastDays, int PiecesPerGiftbox, double GiftboxHours, int[] Dice, AdventDoor[] Doors)
    : IChecked
{
    /// <summary>The client's picture has so many doors, and room for so many keys on each.</summary>
    private const int DoorCount = 24, MostKeys = 3;

    public DateTime LastOpeningIn(Occurrence advent) => advent.End.AddDays(-LastDays);

    /// <summary>
    /// The starting year picks the dice, so a calendar that runs into January keeps them. With
    /// three dice, 2025 takes index 0 and 2026 index 1.
    /// </summary>
    public int DiceOf(Occurrence advent) => Dice[advent.Start.Year % Dice.Length];

    public void Check(DataCheck check)
    {
        // PiecesPerGiftbox must be above 0 because the calendar divides by it.
        check.That(KeysPerDay > 0 && PiecesPerGiftbox > 0 && LastDays >= 0 && GiftboxHours >= 0, "figures", "one is too small");
        check.That(
            Doors.Length == DoorCount && Doors.All(door => door is { Keys: >= 1 and <= MostKeys, Coins: >= 0, Charges: >= 0 }),
            nameof(Doors), $"there are {DoorCount}, of 1 to {MostKeys} keys");
        // DiceOf divides by the length, so the list can't be empty.
        check.That(
            Dice.Length > 0
            && Dice.All(id => id > 0 && ItemCatalogue.Find(CollectablesServiceConstants.DiceCollectablesId, id) is not null),
            nameof(Dice), "the catalogue must have them all");
    }
}

public sealed record AdventDoor(int Keys, long Coins, int Charges);
