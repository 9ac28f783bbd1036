/*
 * Holds the table's burst effects as templates, built once when the class is first used and then
 * shared by everybody who spawns from them, such as CheckerHitLook.
 */
using Engine;
using Externals;

namespace Game;

/// <summary>The effects of the table, each in the colour of what it means.</summary>
public static class TableBursts
{
    /// <summary>
    /// What an initializer leaves out stays at the default of Burst: Tie sets only its ring, and
    /// HitByOpponent has dust but no sparks of its own.
    /// </summary>
    public static readonly Template
        Doubles = new Burst("Doubles") { Color = Theme.Lemon, Sparks = 12 }.ToTemplate(),
        DoublesOfOpponent = new Burst("DoublesOfOpponent") { Color = Theme.Sea.Tint(0.5f), Sparks = 5 }.ToTemplate(),
        Tie = new Burst("Tie") { Ring = 2.6f }.ToTemplate(),
        Hit = new Burst("Hit") { Color = Theme.Lemon, Sparks = 9, Dust = 6 }.ToTemplate(),
        HitByOpponent = new Burst("HitByOpponent") { Color = Theme.Terracotta.Tint(0.3f), Dust = 8 }.ToTemplate(),
        LastCheckerHome = new Burst("LastCheckerHome") { Color = Theme.Lemon, Ring = 7, Sparks = 22, Petals = 26, Dust = 12 }.ToTemplate();
}
