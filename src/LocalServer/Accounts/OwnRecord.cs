using System.Globalization;
using DataMainServer.CollectablesService;
using DataMainServer.User;

namespace LocalServer;

/// <summary>What every client tells about its player without being asked: face, language, consent.</summary>
public sealed class OwnRecord(Accounts accounts, ActiveItems activeItems, ServerClock clock) : Feature, IUserServiceHandler<Session>
{
    /// <summary>The game's own has 15 letters.</summary>
    private const int LongestAvatar = 64;

    private const int LongestLanguage = 16;

    /// <summary>
    /// The region of this machine, as the best guess at a player's country. The current culture doesn't tell: a game in the same process has set it to
    /// its language.
    /// </summary>
    public static string MachineCountry =>
        CultureInfo.InstalledUICulture.Name.Split('-') is [_, .., { Length: 2 } region] ? region.ToUpperInvariant() : Account.NoCountry;

    public GetSelfUserRepRes GetSelfUserRep(Session caller, GetSelfUserRepReq request) => new() { UserRep = accounts.RepOf(caller.UserId) };

    public GetAvatarDataRes GetAvatarData(Session caller, GetAvatarDataReq request) =>
        new() { AvatarData = accounts.Get(caller.UserId).AvatarData };

    public SetAvatarDataRes SetAvatarData(Session caller, SetAvatarDataReq request)
    {
        string avatar = CheckedAvatar(request.AvatarData) ?? throw new Refusal("The avatar is empty");
        accounts.Change(caller.UserId, account => account with { AvatarData = avatar, PictureUrl = null });
        if (request.AvatarFrameId >= 0)
            activeItems.Activate(caller.UserId, CollectablesServiceConstants.AvatarFramesCollectablesId, request.AvatarFrameId);
        return new SetAvatarDataRes();
    }

    public SetUserLanguageRes SetUserLanguage(Session caller, SetUserLanguageReq request)
    {
        accounts.Change(caller.UserId, account => Speaking(account, request.LanguageCode));
        return new SetUserLanguageRes();
    }

    public SetGDPRAcceptDateRes SetGDPRAcceptDate(Session caller, SetGDPRAcceptDateReq request)
    {
        accounts.Change(caller.UserId, account => account with { ConsentAt = account.ConsentAt ?? clock.Now });
        return new SetGDPRAcceptDateRes();
    }

    /// <summary>Checks only the length: an avatar is written in control characters.</summary>
    internal static string? CheckedAvatar(string? avatar) => avatar switch
    {
        null or "" => null,
        { Length: > LongestAvatar } => throw new Refusal("The avatar is too long"),
        _ => avatar,
    };

    /// <summary>Sets the account's language, if this is the code of one.</summary>
    internal static Account Speaking(Account account, string? language) =>
        language is { Length: > 0 and <= LongestLanguage } && language.All(letter => char.IsAsciiLetter(letter) || letter is '-' or '_')
            ? account with { Language = language }
            : account;
}
