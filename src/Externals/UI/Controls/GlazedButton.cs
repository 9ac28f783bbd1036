using System.Numerics;
using Engine;

namespace Externals;

/// <summary>A button with its look: a word, a sign, or both.</summary>
public sealed class GlazedButton : Button, ILayoutSource
{
    private const float Padding = 22, Gap = 10;

    private readonly ButtonFace face = new();
    private readonly Label label = new()
    {
        Alignment = At.Center,
        Wrap = false,
        MaxLines = 1,
        BestFit = true,
        SmallestSize = Theme.SmallestLetters,
        TakesPointer = false,
    };
    private readonly SignGraphic sign = new() { Sign = "", TakesPointer = false };
    private readonly ScreenObject content, signPlace, labelPlace;
    private bool isWaiting;

    public GlazedButton()
    {
        signPlace = new ScreenObject("Sign") { Components = [sign] };
        labelPlace = new ScreenObject("Text") { Components = [label] };
        content = new ScreenObject("Content") { Fill = new(0), Children = [signPlace, labelPlace] };
        Content = content.Rect;
        PushOffset = new Vector2(0, -ButtonFace.Sink);
        FocusMark = FocusRing.Around(below: ButtonFace.Rise);
    }

    public ButtonKind Kind
    {
        get => face.Kind;
        set
        {
            face.Kind = value;
            ShowInk();
        }
    }

    public override bool IsLoss => Kind == ButtonKind.Terracotta;

    public string Text
    {
        get => label.Text;
        set
        {
            if (label.Text == value) return;
            label.Text = value;
            Arrange();
        }
    }

    /// <summary>For the rows of a list: signs and words stand below each other, not in the middle.</summary>
    public bool BeginsAtEdge { get; init; }

    /// <summary>One of the <see cref="Signs"/>, before the text or alone.</summary>
    public string Sign
    {
        get => sign.Sign;
        set
        {
            if (sign.Sign == value) return;
            sign.Sign = value;
            Arrange();
        }
    }

    /// <summary>It will be the next thing to press, but something has to be done before. It can still be pressed.</summary>
    public bool IsWaiting
    {
        get => isWaiting;
        set
        {
            if (isWaiting == value) return;
            isWaiting = value;
            ShowMood();
        }
    }

    public Vector2 PreferredSize => new((2 * Padding) + WidthOfSign + LabelWidth, 50);

    /// <summary>Letters grow a little with the button.</summary>
    private float LetterSize => Rect.Height switch { _ when Kind == ButtonKind.Bare => 16, >= 60 => 22, >= 48 => 20, _ => 18 };

    /// <summary>How much smaller the words may get before the sign gives way, and then the single line.</summary>
    private float ShrinksTo => MathF.Max(0.8f, Theme.SmallestLetters / LetterSize);

    private float SignSize => label.Text.Length > 0 ? LetterSize * 1.35f : Rect.Height * (Rect.Height > 40 ? 0.5f : 0.58f);

    private float WidthOfSign => sign.Sign.Length == 0 ? 0 : SignSize + (label.Text.Length > 0 ? Gap : 0);

    private float LabelWidth => label.Text.Length == 0 ? 0 : label.PreferredSize.X;

    protected override void OnCreated()
    {
        SceneObject.AddComponent(face);
        SceneObject.AddComponent(new ButtonClickScaler());
        this.AddClickSound();
        this.Hang(content);
        this.Hang(FocusMark!);
        Rect.Reshaped += Arrange;
        Arrange();
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        ShowMood();
    }

    private void ShowMood()
    {
        face.Mood = State switch
        {
            ControlState.Disabled => ButtonMood.Disabled,
            ControlState.Pressed => ButtonMood.Pressed,
            _ when isWaiting => ButtonMood.Waiting,
            ControlState.Hover => ButtonMood.Hover,
            _ => ButtonMood.Normal,
        };
        ShowInk();
    }

    private void ShowInk()
    {
        label.Style = Theme.Round(label.Style.Size, face.Ink);
        sign.Ink = face.Ink;
    }

    /// <summary>
    /// Sign and words stand in the middle together. Words that are too long are written smaller, then without the sign, then
    /// in two lines; only then are they cut.
    /// </summary>
    private void Arrange()
    {
        if (!IsActive && content.Parent is null) return;
        label.Style = Theme.Round(LetterSize, face.Ink) with { LineHeight = 0.82f };
        float side = Rect.Width > Rect.Height * 1.5f ? MathF.Min(Padding, Rect.Height * 0.32f) : 4;
        float room = Rect.Width - (2 * side), wanted = LabelWidth;
        float signWidth = wanted * ShrinksTo > room - WidthOfSign && wanted > 0 ? 0 : WidthOfSign;
        room -= signWidth;
        bool needsTwoLines = wanted * ShrinksTo > room && Rect.Height >= 44;
        (label.Wrap, label.MaxLines) = (needsTwoLines, needsTwoLines ? 2 : 1);
        float word = MathF.Min(wanted, room), left = BeginsAtEdge ? side - (Rect.Width / 2) : -(signWidth + word) / 2;
        signPlace.Active = signWidth > 0;
        labelPlace.Active = word > 0;
        bool isMirrored = WritingDirection.IsFromRight(label.Text);
        Put(signPlace, left + (SignSize / 2), SignSize, SignSize, isMirrored);
        Put(labelPlace, left + signWidth + (word / 2), word, Rect.Height - 6, isMirrored);
        if (IsActive) Layouts.Changed(Rect);
    }

    private static void Put(ScreenObject part, float x, float width, float height, bool isMirrored) =>
        part.Rect.Place(At.Center, isMirrored ? -x : x, 0, width, height);
}
