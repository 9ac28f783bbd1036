using Engine;

namespace Externals;

/// <summary>
/// A player at the table: portrait, level, flag and name. While it is the player's turn, the panel has an edge of sea and
/// the time runs round the portrait. Natural size 202 × 208; the lowest 50 are left for what the game adds.
/// </summary>
public sealed class PlayerCard : Component
{
    private const float PictureSize = 100, ClockSize = 113, PictureTop = 18;

    private readonly Panel panel = new();
    private readonly PlayerPicture picture = new();
    private readonly ClockRing clock = new();
    private readonly LevelSeal seal = new();
    private readonly Label
        flag = new() { Style = Theme.Plain(28), Alignment = At.Center, Wrap = false },
        name = Writing.Line("", Theme.Name, At.Center);
    private readonly ScreenObject content, clockPlace, picturePlace;
    private float? timeLeft;

    public PlayerCard()
    {
        const float x = 0, middle = -PictureTop - (PictureSize / 2);
        clockPlace = new ScreenObject("Clock")
        {
            Active = false,
            Place = (At.Top, x, -PictureTop + ((ClockSize - PictureSize) / 2), ClockSize, ClockSize),
            Components = [clock],
        };
        picturePlace = new ScreenObject("Portrait") { Place = (At.Top, x, -PictureTop, PictureSize, PictureSize), Components = [picture] };
        content = new ScreenObject("Player")
        {
            Fill = new(0),
            Children =
            [
                clockPlace,
                picturePlace,
                new ScreenObject("Level")
                {
                    Rect = { AnchorMin = At.Top, AnchorMax = At.Top, AnchoredPosition = new(x - 42, middle - 38), SizeDelta = new(42) },
                    Components = [seal],
                },
                new ScreenObject("Flag")
                {
                    Rect = { AnchorMin = At.Top, AnchorMax = At.Top, AnchoredPosition = new(x + 42, middle - 38), SizeDelta = new(46) },
                    Components = [flag],
                },
                new ScreenObject("Name")
                {
                    Rect = { AnchorMin = At.TopLeft, AnchorMax = At.TopRight, AnchoredPosition = new(0, -146), SizeDelta = new(-24, 32) },
                    Components = [name],
                },
            ],
        };
    }

    public IPortrait? Portrait { get => picture.Portrait; set => picture.Portrait = value; }

    public int Level { get => seal.Level; set => seal.Level = value; }

    /// <summary>As an emoji; empty for players who show none.</summary>
    public string Flag { get => flag.Text; set => flag.Text = value; }

    public string PlayerName { get => name.Text; set => name.Text = value; }

    /// <summary>The part of the time that is left, from 0 to 1; nothing while the other one plays.</summary>
    public float? TimeLeft
    {
        get => timeLeft;
        set
        {
            timeLeft = value;
            clock.FillAmount = value ?? 0;
            if (panel.IsHighlighted == value.HasValue) return;
            panel.IsHighlighted = clockPlace.Active = value.HasValue;
            // The ring needs a little room.
            picturePlace.Rect.SizeDelta = new(value.HasValue ? PictureSize - 8 : PictureSize);
            picturePlace.Rect.AnchoredPosition = new(0, value.HasValue ? -PictureTop - 4 : -PictureTop);
        }
    }

    protected override void OnCreated()
    {
        SceneObject.AddComponent(panel);
        this.Hang(content, below: true);
    }
}
