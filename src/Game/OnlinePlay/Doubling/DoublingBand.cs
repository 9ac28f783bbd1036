using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>
/// Moves an offer below the board while the window is tall, with the answer under the question. The player's card, whose pips count for
/// the answer, stays in sight: the offer lies below it, or beside it where the window has no room for that.
/// </summary>
public sealed class DoublingBand : Component
{
    /// <summary>Of the offer's middle above that of a wide window.</summary>
    public const float Height = 12;

    private const float Edge = 6, WidthBelow = 620, HeightBelow = 190, LeastBeside = 340, MostBeside = 480;

    /// <summary>What the card takes of the strip below the board, in units of the table.</summary>
    private static readonly Vector2 Card = new(212, 100);

    private OtherPlace time = null!, words = null!, answer = null!;
    private OtherPlace? stake;
    private Vector2 usualSize;
    private TextStyle titleStyle = null!;
    private GameAspectRatioHandler? table;

    public required Graphic Ground { get; init; }

    /// <summary>In place of the ground where the offer lies over the bar, which stays in sight between them.</summary>
    public required SceneObject[] Halves { get; init; }

    public required RectTransform Time { get; init; }

    public required RectTransform Words { get; init; }

    public required Label Title { get; init; }

    public required Label Sentence { get; init; }

    /// <summary>Switched off when there is nothing to press.</summary>
    public required RectTransform Answer { get; init; }

    /// <summary>For who has to answer. They stand in a row, or in a column where they get the buttons beside them.</summary>
    public (RectTransform Place, SceneObject Name, SceneObject Amount, RectTransform Buttons)? Stake { get; init; }

    protected override void OnCreated()
    {
        table = World.Find<GameAspectRatioHandler>();
        (usualSize, titleStyle) = (Rect.SizeDelta, Title.Style);
        (time, words, answer, stake) = (new(Time), new(Words), new(Answer), Stake is { Place: var place } ? new(place) : null);
    }

    protected override void OnEnabled()
    {
        table?.OnRefreshed += Fit;
        Fit();
    }

    protected override void OnDisabled() => table?.OnRefreshed -= Fit;

    private void Fit()
    {
        bool isHalved = Halves.Length > 0 && table is not { Arrangement.IsTall: true };
        Ground.Enabled = !isHalved;
        foreach (var half in Halves) half.Active = isHalved;
        if (table is not { Arrangement: { IsTall: true } arrangement })
        {
            foreach (var part in (OtherPlace?[])[time, words, answer, stake]) part?.Leave();
            Ask(isHalved ? 24 : titleStyle.Size);
            if (isHalved) Sentence.MaxLines = 3;
            // Beside a low table, "Double" reaches up to its middle.
            Put(At.Center, new(0, table is { Arrangement.IsLow: true } ? 28 : 0), usualSize);
            ArrangeStake(isColumn: false, width: 0, height: 56);
            return;
        }

        var (size, density) = (World.Display.Size, World.Display.Density);
        // Pixels that a unit takes round the table, and in the offer: a large window shows it larger.
        float outside = arrangement.Scale * density;
        float usual = MathF.Min(size.Width / ScreenCanvas.UsualReference.X, size.Height / ScreenCanvas.UsualReference.Y);
        float below = MathF.Max(usual, MathF.Min(density, size.Width / (WidthBelow + 32))), beside = MathF.Max(usual, density);
        var card = Card * outside;
        if (table.TableOnScreen.Min.Y - card.Y >= (HeightBelow + Edge) * below) LieBelow();
        else LieBeside(Math.Clamp(((size.Width - card.X) / beside) - Edge, LeastBeside, MostBeside), GameHudLook.ActionsWidth * outside / beside);
    }

    private void LieBelow()
    {
        const float side = 18, question = 116, buttons = 56, ring = 104;
        Ask(titleStyle.Size);
        Put(At.Bottom, new(0, Edge), new(WidthBelow, question + (Answer.SceneObject.Active ? buttons + side : 0)));
        time.Take(static place => place.Place(At.TopLeft, side, (ring - question) / 2, ring, ring));
        words.Take(static place => place.Place(At.TopLeft, ring + (2 * side), -side / 2, WidthBelow - ring - (3 * side), 114));
        answer.Take(static place => place.Place(At.Bottom, 0, side, WidthBelow - (2 * side), buttons));
        ArrangeStake(isColumn: true, width: 150, buttons);
    }

    /// <param name="width">Of all that is free.</param>
    /// <param name="actions">So far from the window's right edge the player's hand may wait: the stake lies there, and no answer.</param>
    private void LieBeside(float width, float actions)
    {
        const float side = 12, question = 88, buttons = 48, ring = 104, scale = 0.64f, leastForButtons = 210;
        float inner = width - Edge - (2 * side), right = actions - Edge - side;
        // The card stands at the left in every language.
        Put(At.BottomRight, new(-Edge, Edge), new(width - Edge, question + (Answer.SceneObject.Active ? buttons + side : 0)));
        if (Stake is not null && inner - right < leastForButtons)
        {
            LieInColumns(side, inner, right, question + buttons - side);
            return;
        }
        Ask(titleSize: 22);
        time.Take(static place =>
        {
            place.Place(At.TopLeft, side, -8, ring, ring);
            place.LocalScale = new(scale);
        });
        words.Take(place => place.Place(At.TopLeft, (ring * scale) + (2 * side), -6, inner - (ring * scale) - side, question - 6));
        answer.Take(place => place.Place(At.Bottom, 0, side, inner, buttons));
        ArrangeStake(isColumn: true, right + 8, buttons, scale: 0.8f, isRight: true);
    }

    /// <summary>The answers stand one above the other, and beside them all that there is to know.</summary>
    private void LieInColumns(float side, float inner, float right, float height)
    {
        const float foot = 46, ring = 104, gap = 10;
        Ask(titleSize: 0);
        time.Take(place =>
        {
            place.Place(At.BottomRight, foot - right - side, side, ring, ring);
            Reading.TurnRound(place);
            place.LocalScale = new(foot / ring);
        });
        words.Take(place =>
        {
            place.Place(At.TopRight, -side, 4 - side, right, height - foot);
            Reading.TurnRound(place);
        });
        answer.Take(place => place.Place(At.Bottom, 0, side, inner, height));
        ArrangeStake(isColumn: true, right - foot, foot, scale: 0.8f, isRight: true);
        Stake!.Value.Buttons.SizeDelta = new(-right - gap, height);
    }

    /// <param name="titleSize">Nothing where there is only room for the question itself, in more lines.</param>
    private void Ask(float titleSize)
    {
        bool hasTitle = titleSize > 0;
        if (hasTitle) Title.Style = titleStyle with { Size = titleSize };
        if (Stake is not { Buttons.SceneObject: var buttons }) return;
        (Title.SceneObject.Active, Sentence.MaxLines) = (hasTitle, hasTitle ? 2 : 5);
        buttons.GetComponent<RowLayout>()!.Enabled = hasTitle;
        buttons.GetComponent<ColumnLayout>()!.Enabled = !hasTitle;
    }

    /// <param name="at">Point of the window.</param>
    /// <param name="place">From there to the same point of the offer; nothing for the middle, from where it was drawn.</param>
    /// <param name="size">Of the offer.</param>
    private void Put(Vector2 at, Vector2 place, Vector2 size)
    {
        // The dialog's scale follows the size of a panel whose anchors coincide, and so it comes first.
        Rect.SizeDelta = size;
        Rect.AnchorMin = Rect.AnchorMax = at;
        // The dialog slides its panel to the place that it had at first: that stays, and the pivot moves.
        Rect.Pivot = at + (((at == At.Center ? default : new Vector2(0, Height)) - place) / size);
    }

    private void ArrangeStake(bool isColumn, float width, float height, float scale = 1, bool isRight = false)
    {
        if (Stake is not var (place, name, amount, buttons)) return;
        if (isColumn)
        {
            stake!.Take(part =>
            {
                part.Place(isRight && !Reading.IsFromRight ? At.BottomRight : At.BottomLeft, 0, 0, width / scale, height / scale);
                part.LocalScale = new(scale);
            });
        }
        place.GetComponent<RowLayout>()!.Enabled = !isColumn;
        place.GetComponent<ColumnLayout>()!.Enabled = isColumn;
        name.GetComponent<Label>()!.Style = isColumn ? Theme.Note : Theme.Name;
        if (isColumn) amount.Transform.SetAsLastSibling();
        else Reading.Append(place, amount.Transform);
        buttons.Pivot = isRight || Reading.IsFromRight ? At.BottomLeft : At.BottomRight;
        buttons.SizeDelta = new(-width, height);
    }
}
