/*
 * Chooses what a computer's seat says and when. Notice, Hear, AfterRoll and AfterHit pick a line
 * by chance, and Prepare stores it as the seat's Remark with a time a little ahead on the table's
 * clock. Speak later sends that remark and clears it. A seat holds one remark at a time, so
 * whatever comes up while one is pending is dropped.
 */
using DataGameServer;

namespace LocalServer;

/// <summary>What residents and bots say at a table: little, and after a moment. Only residents send emotes.</summary>
public sealed class SmallTalk(Audience audience, ResidentLooks looks, Random luck)
{
    private const int MostEmotes = 3;
    private const int LeastLuckyDouble = 4;
    private const double ChanceOfPhrase = 0.35, ChanceOfAnswer = 0.7, ChanceOfEmote = 0.25;

    private static readonly string[] Greetings = ["HELLO_1", "GOODLUCK_1"];
    private static readonly string[] Lucky = ["HAPPY_1", "HAPPY_2", "RICH_1", "INLOVE_1"], Hitting = ["COOL_1", "HAPPY_1"];
    private static readonly string[] BeingHit = ["SHOCKED_1", "CRYING_1", "ANGRY_1"];

    /// <summary>Greets as the game begins. Once it is over, no screen shows what is said.</summary>
    public void Notice(Table table, int seat)
    {
        var player = table.Seats[seat].Computer!;
        if (player.GreetedPhase == table.Phase) return;
        // Marked before luck is tried, so each change of phase gives one chance, whether or not it
        // is used.
        player.GreetedPhase = table.Phase;
        if (table.Phase == TablePhase.Running && luck.Chance(ChanceOfPhrase))
            Prepare(table, player, ChatMessageType.PREDEFINED_TEXT, luck.Pick(Greetings));
    }

    /// <summary>Answers a greeting or a compliment, once in a game.</summary>
    public void Hear(Table table, int listener, string key)
    {
        string? answer = key switch
        {
            "HELLO_1" or "GG_1" => key,
            "GOODLUCK_1" or "WP_1" => "THANK_YOU_1",
            _ => null,
        };
        if (answer is null || table.Seats[listener].Computer is not { HasAnswered: false } player) return;
        // Stays false when luck or Prepare says no, so a later greeting may still be answered.
        player.HasAnswered = luck.Chance(ChanceOfAnswer) && Prepare(table, player, ChatMessageType.PREDEFINED_TEXT, answer);
    }

    public void AfterRoll(Table table, int seat)
    {
        // Being hit goes first: a 6-6 right after a hit brings a reaction to the hit, not to the
        // double.
        if (table.Turn.FollowsHit) Emote(table, seat, BeingHit, luck.Pick<Mood>([Mood.Startled, Mood.Sad, Mood.Cross]));
        else if (table.Turn.Roll is [>= LeastLuckyDouble and var one, var other] && one == other) Emote(table, seat, Lucky, Mood.Glad);
    }

    public void AfterHit(Table table, int seat) => Emote(table, seat, Hitting, Mood.Sly);

    public void Speak(Table table, int seat)
    {
        // Needs a computer's seat with a pending remark; otherwise this throws.
        var player = table.Seats[seat].Computer!;
        var message = new ChatMessageData { MessageType = player.Remark!.Type, Data = player.Remark.Key };
        player.Remark = null;
        audience.Everyone(table).PushChatMessage(new ChatMessageEvt { SenderSeatId = seat, Message = message });
    }

    private void Emote(Table table, int seat, string[] emotes, Mood mood)
    {
        // A seat without a user id sends no emotes.
        if (table.Seats[seat] is not { UserId: { } id, Computer: { Emotes: < MostEmotes } player } || !luck.Chance(ChanceOfEmote)) return;
        // Only an emote that was really stored counts towards the limit.
        if (Prepare(table, player, ChatMessageType.EMOTICON, looks.OwnEmote(id, mood) ?? luck.Pick(emotes))) player.Emotes++;
    }

    private bool Prepare(Table table, ComputerSeat player, ChatMessageType type, string key)
    {
        if (player.IsObliging || player.Remark is not null) return false;
        player.Remark = new Remark(table.Clock.Now + luck.Seconds(1.2, 3), type, key);
        return true;
    }
}
