using DataMainServer.Giftboxes;
using Engine;
using Externals;
using Game;
using LocalServer;
using Zuvo.Localization;

namespace Tests.Stage;

/// <summary>What a player does with giftboxes, for the journeys of whatever hands them out.</summary>
public static class Unboxing
{
    public static void GiveBoxes(this OnlineStage stage, int tier = 1, int count = 1)
    {
        stage.Server.Do<Ledger>(ledger => ledger.GiveTickets(stage.UserId, new Ticket(TicketKind.Giftbox, tier), count));
        stage.Exchange();
    }

    public static void RunUntilPrompt(this OnlineStage stage, string prompt) =>
        stage.RunUntil(() => stage.See(prompt)?.GetComponentInParent<GroupAlpha>() is { Alpha: 1 }, prompt, seconds: 20);

    /// <summary>Taps a box that is opening, or about to, up to its summary.</summary>
    public static GiftboxOpeningDialog OpenBoxToSummary(this OnlineStage stage, bool isPatient = false)
    {
        stage.RunUntilPrompt(LocText.TAP_TO_OPEN);
        var opening = stage.Get<DialogManager>().GetDialog<GiftboxOpeningDialog>()!;
        for (int taps = 0; !opening.Summary.IsActive; taps++)
        {
            Assert.True(taps < 200, "The box never ends.");
            stage.Tap("TapArea");
            if (!isPatient) continue;
            stage.Settle();
            stage.RunUntilPrompt(LocText.TAP_TO_CONTINUE);
        }
        stage.RunUntilPrompt(LocText.TAP_TO_CONTINUE);
        return opening;
    }

    /// <summary>The same, and past the summary.</summary>
    public static void OpenBox(this OnlineStage stage)
    {
        stage.OpenBoxToSummary();
        stage.Tap("TapArea");
    }

    /// <summary>Turns over an extra or a wild card, and takes it.</summary>
    public static void TurnSingleCard(this OnlineStage stage)
    {
        foreach (string prompt in (string[])[LocText.TAP_TO_REVEAL_TEXT, LocText.TAP_TO_CLAIM_TEXT])
        {
            stage.RunUntilPrompt(prompt);
            stage.Tap("TapArea");
        }
    }

    /// <summary>As the server hands it out: the cards are the player's already.</summary>
    public static BoxRewardItem Draw(this OnlineStage stage, string collection, int item, int count)
    {
        BoxRewardItem drawn = null!;
        stage.Server.Do<Collectables>(cards => drawn = cards.GiveDrawn(
            stage.UserId, DataMainServer.CollectablesService.ItemCatalogue.Find(collection, item)!, count, default));
        stage.Exchange();
        return drawn;
    }
}
