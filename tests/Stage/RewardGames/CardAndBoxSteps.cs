using System.Numerics;
using DataMainServer.GameEvents;
using Engine;
using Externals;
using Game;
using LocalServer;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>What a player does with scratch cards and lucky boxes.</summary>
public static class CardAndBoxSteps
{
    /// <summary>In a quiet menu, while the event runs.</summary>
    public static OnlineStage During(GameEventId kind, TimeSpan? length = null) => new(
        level: 12, coins: 1000, prepare: (server, _) => server.Begin(kind, length),
        prepareDevice: _ => ZuvoPlayerPrefs.SetString($"ssrl_{OfferSteps.KeyOf(kind)}",
            $$"""{ "lastShowTimeTicks": {{long.MaxValue}} }"""));

    public static void GiveTicket(this OnlineStage stage, TicketKind kind, int tier)
    {
        stage.Server.Do<Ledger>(ledger => ledger.GiveTickets(stage.UserId, new Ticket(kind, tier)));
        stage.Exchange();
    }

    /// <summary>Out of one of its three packs.</summary>
    public static ScratchCardDialogItem RunUntilCardIsOffered(this OnlineStage stage, int tier)
    {
        stage.RunUntil(() => stage.World.Find<ScratchCardDialogItem>() is { AllowClosing: true } card && card.Tier == tier, $"card {tier}");
        if (stage.See("Pack2") is not null) stage.Tap("Pack2");
        return stage.World.Find<ScratchCardDialogItem>()!;
    }

    public static ScratchCardScratcher RunUntilScratchable(this OnlineStage stage)
    {
        stage.RunUntil(() => stage.World.Find<ScratchSurface>() is { TakesStrokes: true }, "a card to scratch");
        return stage.World.Find<ScratchCardScratcher>()!;
    }

    /// <summary>One quick stroke over the sums of each row, as long as there is something to find.</summary>
    public static void ScratchCard(this OnlineStage stage, int rows = 3)
    {
        var card = stage.RunUntilScratchable();
        for (int row = 0; row < rows && card.Surface.TakesStrokes; row++)
        {
            stage.Drag(stage.PixelOf(card.Squares[3 * row].AmountText.Rect) - new Vector2(60, 0),
                stage.PixelOf(card.Squares[(3 * row) + 2].AmountText.Rect) + new Vector2(60, 0), seconds: 0.03);
        }
    }

    /// <summary>Watches a deal as a player does: he sees in which pot the clover shows itself, and where that pot ends up.</summary>
    public static int FollowClover(this OnlineStage stage)
    {
        stage.RunUntil(() => Shown() is not null && !Game().PurchaseButtons[0].Interactable, "the clover");
        var pot = Shown()!.Parent!;
        stage.RunUntil(() => Game().PurchaseButtons[0].Interactable, "the end of the shuffle");
        return (int)MathF.Round(pot.Rect.AnchoredPosition.X / LuckyBoxTable.Apart) + 1;

        LuckyBoxDialog Game() => stage.World.Find<LuckyBoxDialog>()!;

        SceneObject? Shown() => stage.World.FindAll<ThingGraphic>().FirstOrDefault(thing => thing.Name == "Clover"
            && thing.Transform.LossyScale.X > 0.9f && stage.See(LocText.CONTINUE_BUTTON) is null)?.SceneObject;
    }

    /// <summary>Of its middle, from the screen's upper left corner.</summary>
    public static Vector2 PixelOf(this OnlineStage stage, RectTransform rect)
    {
        var point = RectTransformUtils.GetRectCenterScreenPosition(rect);
        return point with { Y = stage.World.Display.Size.Height - point.Y };
    }
}
