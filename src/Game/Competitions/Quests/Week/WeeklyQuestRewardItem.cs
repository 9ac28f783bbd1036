/*
 * Draws one step of the weekly track as a square tile with its reward, a badge with the number of
 * quests, a tick and a claim button. The owner calls Build once for the scene objects, then Set
 * whenever the server's steps arrive, then ShowState. ShowState relies on the caller to say
 * whether the step is reached, for which IsReachedWith compares the number stored by Set with the
 * player's points. The tile reports no claim itself: its owner listens to ClaimButton.
 */
using System.Numerics;
using DataMainServer.WeeklyQuestsProgression;
using Engine;
using Externals;
using SkiaSharp;
using Zuvo.Localization;

namespace Game;

/// <summary>One step of the week: a harbour on the course, with its reward and the number of quests that it takes.</summary>
public sealed class WeeklyQuestRewardItem : Component
{
    private const float Size = 92;

    private readonly ScreenObject reward = RewardViewLook.Tile(Theme.Round(17));
    private readonly Label questNumberText = Writing.Line("", Theme.Round(17, SKColors.White), At.Center);
    private readonly FadeInOut completionIndicator = new();

    /// <summary>-1 until it is set.</summary>
    public int QuestNumber { get; private set; } = -1;

    public GlazedButton ClaimButton { get; } = new() { Text = LocText.CLAIM_BUTTON, Kind = ButtonKind.Lemon };

    /// <summary>
    /// The first test matters before Set: -1 &lt;= 0 would otherwise count an unset tile as reached
    /// with 0 points. A step of 10 is reached with exactly 10.
    /// </summary>
    public bool IsReachedWith(int points) => QuestNumber >= 0 && QuestNumber <= points;

    /// <param name="place">From the chart's upper left corner, y down.</param>
    public void Set(QuestReward step, Vector2 place)
    {
        (QuestNumber, questNumberText.Text) = (step.QuestCountRequired, $"{step.QuestCountRequired}");
        // The place is the tile's centre, so half of Size comes off: a place of (100, 80) puts the
        // corner at (54, 34).
        Rect.Box(place.X - (Size / 2), place.Y - (Size / 2), Size, Size);
        // Build leaves the tile inactive, so one that gets no step from the server stays hidden.
        SceneObject.Active = true;
        reward.GetComponent<RewardViewBase>()!.Set(step.Reward ?? new());
    }

    /// <param name="isWaiting">Reached, but its reward has not been shown yet.</param>
    public void ShowState(bool isReached, bool isWaiting)
    {
        ClaimButton.SceneObject.Active = isWaiting;
        // The tick fades in once the reward has been shown. Going back to unreached or waiting
        // removes it without a fade.
        if (isReached && !isWaiting) completionIndicator.FadeIn(0.25f);
        else completionIndicator.FadeOut(0);
    }

    internal ScreenObject Build()
    {
        reward.Rect.Stretch(6, 9, 6, 15);
        return new ScreenObject("Step")
        {
            Active = false, Components = [this, new Panel { Radius = Size / 2 }],
            Children =
            [
                reward,
                new ScreenObject("Number")
                {
                    Place = (At.TopLeft, -8, 4, 34, 34), Components = [new Painted { Draw = DrawBuoy }],
                    Children = [new ScreenObject("Quests") { Fill = new(0), Components = [questNumberText] }],
                },
                new ScreenObject("Reached")
                {
                    Place = (At.TopRight, 12, 8, 42, 42),
                    Components = [new GroupAlpha(), completionIndicator, new ThingGraphic { Thing = StageMark.Tick }],
                },
                new ScreenObject("CollectStep") { Active = false, Place = (At.Bottom, 0, -30, 128, 40), Components = [ClaimButton] },
            ],
        };
    }

    private static void DrawBuoy(SKCanvas canvas, SKSize size)
    {
        using var buoy = Shape.Oval(SKRect.Create(size).Grow(-1.5f));
        canvas.Fill(buoy, Theme.SeaDeep);
        canvas.Line(buoy, 2.5f, SKColors.White);
    }
}
