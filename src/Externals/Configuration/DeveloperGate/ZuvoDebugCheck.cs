using Engine;

namespace Externals;

/// <summary>Decides whether features for developers may run.</summary>
public sealed class ZuvoDebugCheck
{
    private static ProdCheck prodCheck;

    [Inject] private readonly OfficeIPChecker officeIPChecker = null!;

    public enum ProdCheck
    {
        NotChecked = 0,
        Checked_IsProd = 1,
        Checked_IsNotProd = 2,
        Checked_LocalProjectDoesntSupportServers = 3,
    }

    /// <summary>Tells which servers the program talks to. A program without servers has none, and counts as the players' own.</summary>
    public static Func<ServerKind>? TargetServerKind { get; set; } = static () => StoredServerKind.Value;

    /// <summary>In a debug build, or when the program talks to other servers than the players' own.</summary>
    public static bool IsDebugWeakCheck() =>
        BuildFlags.IsDebugBuild || CheckIfProductionDeployment() == ProdCheck.Checked_IsNotProd;

    /// <summary>There, or inside the office.</summary>
    public bool IsDebug() => IsDebugWeakCheck() || officeIPChecker.IsInsideOffice;

    /// <summary>Decided once: another choice of servers takes a new start.</summary>
    public static ProdCheck CheckIfProductionDeployment()
    {
        if (prodCheck != ProdCheck.NotChecked) return prodCheck;
        try
        {
            var kind = TargetServerKind?.Invoke() ?? throw new InvalidOperationException("The program names no server kind.");
            LogUtil.Log("targetServerKindValue: {0}, productionEnumValue: {1}", args: [kind, ServerKind.PRODUCTION]);
            prodCheck = kind == ServerKind.PRODUCTION ? ProdCheck.Checked_IsProd : ProdCheck.Checked_IsNotProd;
        }
        catch (Exception exception)
        {
            LogUtil.LogExceptionAsError(exception, "Expected if this project doesnt have MainServerConnection class for some reason");
            prodCheck = ProdCheck.Checked_LocalProjectDoesntSupportServers;
        }
        return prodCheck;
    }

    internal static void ForgetForTest() => prodCheck = ProdCheck.NotChecked;
}
