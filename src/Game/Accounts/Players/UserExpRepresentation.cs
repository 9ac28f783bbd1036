using DataMainServer.User;
using Externals;

namespace Game;

/// <summary>The player's level, and how far he has come towards the next.</summary>
public sealed class UserExpRepresentation
{
    public UserExpRepresentation(MainServerConnection mainServer) => mainServer.UserService.OnEarnedXP += Earn;

    public event Action? OnExpChange;

    public int Level { get; private set; }

    public int Exp { get; private set; }

    public int ExpToLevelUp { get; private set; }

    /// <summary>None until he rises while the program runs.</summary>
    public DateTime? LastLevelUpTime { get; private set; }

    public void SetInitialValues(int level, int exp, int expToLevelUp)
    {
        (Level, Exp, ExpToLevelUp) = (level, exp, expToLevelUp);
        OnExpChange?.Invoke();
    }

    private void Earn(EarnedXPEvt earned)
    {
        if (earned.UserXPInfo is not { } xp) return;
        if (xp.CurrentLevel > Level) LastLevelUpTime = TimeGetter.UtcNow;
        SetInitialValues(xp.CurrentLevel, xp.CurrentXP, xp.XPNeededToLevelUp);
    }
}
