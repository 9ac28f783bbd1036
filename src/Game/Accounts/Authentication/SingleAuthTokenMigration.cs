using Externals;

namespace Game;

/// <summary>Takes over the one token that older versions kept among the preferences.</summary>
internal static class SingleAuthTokenMigration
{
    private const string TokenKey = "CurrentAuthToken", IsFacebookKey = "IsUsingFacebookToken";

    /// <param name="storage">Gets it.</param>
    /// <param name="isSaved">The old copy goes only when the new one is on the disk.</param>
    public static void Migrate(AuthTokenStorage storage, Func<bool> isSaved)
    {
        if (ZuvoPlayerPrefs.GetString(TokenKey) is not { Length: > 0 } token) return;
        if (ZuvoPlayerPrefs.GetBool(IsFacebookKey))
        {
            LogUtil.Log("SingleAuthTokenMigration: Migrating facebook token");
            storage.SetFacebookAuthToken(token);
        }
        else
        {
            LogUtil.Log("SingleAuthTokenMigration: Migrating current token");
            storage.AddToken(token);
            storage.PromoteToPrimary(token);
        }
        if (!isSaved()) return;
        ZuvoPlayerPrefs.SetString(TokenKey, "");
        ZuvoPlayerPrefs.Save();
    }
}
