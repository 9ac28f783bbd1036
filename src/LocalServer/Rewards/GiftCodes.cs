using DataMainServer;
using DataMainServer.CoinPromoCodes;

namespace LocalServer;

[DataFile("gift-codes.json")]
public sealed record GiftCodeList(GiftCode[] Codes) : IChecked
{
    public void Check(DataCheck check) => check.Distinct(Codes, gift => gift.Code, "the code");
}

public sealed record GiftCode(string Code, long Coins) : IChecked
{
    public void Check(DataCheck check)
    {
        check.That(Code != "" && Code == GiftCodes.Plain(Code), nameof(Code), "a code is written in capitals, without spaces around it");
        check.That(Coins > 0, nameof(Coins), "a code gives some");
    }
}

/// <summary>Words that are worth coins, once for an account.</summary>
public sealed class GiftCodes(GiftCodeList list, Shelf<GiftCodes.Used> used, Quotas quotas, Ledger ledger)
    : Feature, ICoinPromoCodesServiceHandler<Session>
{
    public bool HasUsed(string userId, string code) => used.Of(userId).Codes.Contains(Plain(code));

    public UsePromoCodeRes UsePromoCode(Session caller, UsePromoCodeReq request)
    {
        quotas.Use(Limits.GiftCodes, caller.UserId);
        if (Array.Find(list.Codes, gift => gift.Code == Plain(request.PromoCode ?? "")) is not var (code, coins))
            return new UsePromoCodeRes { Result = UsePromoCodeResult.INVALID_CODE };
        if (HasUsed(caller.UserId, code)) return new UsePromoCodeRes { Result = UsePromoCodeResult.ALREADY_USED };

        used.Change(caller.UserId, mine => mine.Codes.Add(code));
        ledger.GiveCoins(caller.UserId, coins, CoinChangeReason.COIN_PROMO_CODE);
        return new UsePromoCodeRes { Result = UsePromoCodeResult.SUCCESS, ClaimedCoins = coins };
    }

    internal static string Plain(string code) => code.Trim().ToUpperInvariant();

    [StoredAs("GiftCodes.Used")]
    public sealed class Used
    {
        public HashSet<string> Codes { get; init; } = [];
    }
}
