using DataMainServer.GameEvents;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>The offers that the client knows.</summary>
internal static class KnownOffers
{
    public static SpecialOfferBase[] Make() =>
    [
        new SpecialOffer(GameEventId.IAPOFFER_BREAKTHEBANK_V1, Button("CoinOffer", Wares.Chest, Theme.Bloom, 80), SpecialOfferDialog.Path)
        {
            ShowBeforeStoreDialog = true,
        },
        new SpecialOfferABTest(
            GameEventId.IAPOFFER_WEBIMAGE_V1, Button("PictureOffer", Wares.Boat, Theme.Sea, 80),
                WebImageOfferDialog.Path, WebImageOfferDialog.NewPath),
        new SpecialOffer(
            GameEventId.IAPOFFER_WEBIMAGE_FRIENDINVITE_V1, Button("InviteOffer", Things.Letter, Theme.Leaf, 20),
                WebImageFriendInviteDialog.Path),
        new SpecialOffer(
            GameEventId.IAPOFFER_PURCHASEREMOVEADS_V1,
            Button("NoAdsOffer", Wares.NoAdverts, Theme.Aegean, 30, static () => new HideIfPlayerHasNeverSeenAds()),
            SpecialOfferSimpleDialog.RemoveAdsPath),
        new SpecialOffer(
            GameEventId.IAPOFFER_WEBIMAGE_PIGGYBANK_V1, Button("PiggyOffer", Piggies.Full, Theme.Lemon, 40), WebImagePiggyBankDialog.Path),
        new SpecialOffer(GameEventId.PIGGY_SECRET_PRIZE, new(SecretPrizePage), SecretPiggyEventDialog.Path) { ShowAsEvent = true },
        new SpecialOffer(GameEventId.BLITZ_GAME, MiniOfferButtonTemplate: null, BlitzDialog.Path),
        new SpecialOffer(GameEventId.VIP_MIRVENS, MiniOfferButtonTemplate: null, VipMirvensDialog.Path),
        new SpecialOffer(GameEventId.HYPERGAMMON, MiniOfferButtonTemplate: null, HypergammonDialog.Path),
        new SpecialOffer(GameEventId.ADVENT_CALENDAR, MiniOfferButtonTemplate: null, KeyEventDialog.Path),
        .. RewardGamesWing.Offers(),
    ];

    private static ScreenObject SecretPrizePage()
    {
        var card = new EventCard
        {
            Picture = StallLook.Seaside(static canvas => Piggies.Secret.Paint(canvas, 0, 0, 180), hasLedge: true),
            Title = { Text = LocText.OFFER_SECRET_PRIZE },
        };
        var timer = OfferLook.Timer(card.TimeLeft);
        return new ScreenObject("SecretPrizePage") { Components = [card, timer, new SpecialOfferButton { Timer = timer }] };
    }

    private static Template<SpecialOfferButton> Button(
        string name, Thing thing, SKColor tone, int priority, Func<Component>? more = null) => new(() =>
    {
        var face = new OfferButton { Picture = new ThingGraphic { Thing = thing }, Tone = tone };
        var timer = OfferLook.Timer(face.Caption, underADay: "{0:00}:{1:00}");
        var button = new ScreenObject(name)
        {
            Components = [face, timer, new MiniOfferButton(priority), new SpecialOfferButton { Timer = timer }],
        };
        if (more is not null) button.AddComponent(more());
        return button;
    });
}
