using DataMainServer.GameEvents;
using Engine;
using Externals;
using SkiaSharp;
using static Game.GameSoundRecipes;
using static Game.RewardSoundRecipes;

namespace Game;

/// <summary>The places of scratch cards and lucky boxes in the menu, and their dialogs and sounds by path.</summary>
public static class CardsAndBoxes
{
    public const string Music = "Music/ScratchCard";

    private const int RowPriority = 60;

    public static SpecialOfferBase[] Offers() =>
    [
        new SpecialOffer(GameEventId.SCRATCH_CARD,
            Button("ScratchCardButton", Theme.Sea, static _ => new ScratchCardButton()), ScratchPopupDialog.Path),
        new SpecialOffer(GameEventId.LUCKY_BOX,
            Button("LuckyBoxButton", Theme.Leaf, static picture => new LuckyBoxMenuButton(picture)), LuckyBoxDialog.Path),
    ];

    public static void ShowWaitingCards(MenuEntry entry)
    {
        var cards = entry.Get<ScratchCardRepresentation>();
        if (cards.WaitingTier is null || entry.AreGiftboxesHeldBack) return;
        entry.Queue.AddDialog(() => cards.WaitingTier is { } tier
            ? ScratchCardContainerDialog.Open(entry.Get<DialogManager>(), tier, "StartSequence", entry.Get<ScratchCardClaim>().Origin)
            : null);
    }

    /// <summary>A box that has outlasted its event has no button to be opened by.</summary>
    public static void OpenLeftOverBox(MenuEntry entry)
    {
        var boxes = entry.Get<LuckyBoxRepresentation>();
        if (boxes.WaitingTier is not null && boxes.GetCurrentEventString() is null) entry.Queue.AddDialog(LuckyBoxDialog.Path);
    }

    public static void Register()
    {
        Resources.Register(ScratchCardContainerDialog.Path, static () => new Template<DialogSimple>(ScratchCardContainerDialog.Build));
        Resources.Register(ScratchPopupDialog.Path, static () => new Template<DialogSimple>(ScratchPopupDialog.Build));
        Resources.Register(LuckyBoxDialog.Path, static () => new Template<DialogSimple>(LuckyBoxDialog.Build));
        Resources.Register(Music, Tune);
        Resources.Register("Sounds/Scratch", static () => Varied("Sand is brushed", 0.25f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.22f, 2600, 4200, swell: 0.35f).Rattle(Body.Pebble, 3800, 0, 0.18f, knocks: 7, level: 0.12f)));
        Add("CardSlides", 0.6f, Loudness.Soft, static sound => sound.Breathe(0, 0.45f, 500, 1900, swell: 0.4f));
        Add("PotStands", 0.4f, Loudness.Soft, static sound => sound.Strike(Body.Box, 280).Strike(Body.Pebble, 840, level: 0.4f));
        Add("PotLid", 0.4f, Loudness.Soft, static sound => sound.Fall(Body.Pebble, 1250, flight: 0.04f).Strike(Body.Box, 420, level: 0.3f));
        Add("PotsSwap", 0.9f, Loudness.Soft, static sound => sound
            .Breathe(0, 0.55f, 380, 900, swell: 0.5f).Strike(Body.Box, 280, at: 0.6f, level: 0.4f));
    }

    private static Template<SpecialOfferButton> Button(string name, SKColor tone, Func<ThingGraphic, Component> opener) => new(() =>
    {
        var picture = new ThingGraphic { Thing = Things.GoldenScratchCard };
        var face = new OfferButton { Picture = picture, Tone = tone };
        var timer = OfferLook.Timer(face.Caption, underADay: "{0:00}:{1:00}");
        return new ScreenObject(name)
        {
            Components =
            [
                face, timer, new MiniOfferButton(RowPriority), new SpecialOfferButton { Timer = timer, OpenOfferDialogOnClick = false },
                opener(picture),
            ],
        };
    });

    /// <summary>A stroll along the beach, eyes on the sand.</summary>
    private static AudioClip Tune()
    {
        const float step = 0.27f;
        return new Ensemble(8 * 8 * step)
            .Pluck("""
                D3 . . A3 . . D4 . | G2 . . D3 . . B3 . | D3 . . A3 . . F#4 . | A2 . . E3 . . C#4 .
                B2 . . F#3 . . D4 . | G2 . . D3 . . B3 . | E3 . . B3 . . G4 . | A2 . . E3 . . A3 .
                """, step, level: 0.6f, pan: -0.2f)
            .Pluck("""
                F#5 . A5 . F#5 E5 D5 . | B4 . D5 . . . . . | F#5 . A5 . B5 A5 F#5 . | E5 . . . . . . .
                D5 . F#5 . D5 C#5 B4 . | G5 . F#5 . D5 . . . | E5 . G5 . B5 . G5 . | A5 . . . E5 . . .
                """, step, level: 0.7f, pan: 0.2f)
            .Hall(0.15f, lasting: 2).ToClip("Scratch card", Loudness.Background);
    }
}
