using Engine;

namespace Game;

/// <summary>The services of the games of luck and of the season's pass.</summary>
public static class RewardGamesBinder
{
    public static void Bind(Container project)
    {
        project.Bind<SpinTheWheelRepresentation>();
        project.BindInterfacesAndSelf<SpinTheWheelManager>();
        project.Bind<SpinTheWheelDeluxeManager>();
        project.Bind<SpinTheWheelClaim>();
        project.Bind<SpinTheWheelBasicNonHourlyClaim>();
        project.BindInterfacesAndSelf<SpinTheWheelDeluxeClaim>().Eager();
    }
}
