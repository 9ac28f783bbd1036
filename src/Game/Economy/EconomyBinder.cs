using Engine;

namespace Game;

/// <summary>What players earn and buy, for the whole program.</summary>
public static class EconomyBinder
{
    public static void Bind(Container project)
    {
        project.Bind<BonusInfoRepresentation>();
        project.Bind<HourlyBonusClaim>();
        project.BindInterfacesAndSelf<WinPointManager>().Eager();
        project.Bind<PiggyBankInfoRepresentation>().Eager();
    }
}
