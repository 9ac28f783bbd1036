using System.Numerics;
using Engine;
using Externals;
using static Game.GiftboxLook;

namespace Game;

public abstract partial class SingleCardDialog
{
    private const float WordsLeaveBy = 350;

    private static readonly Vector2 BesideWords = new(-250, 10);

    private bool IsTall => TallDialog.IsTall(World.Display);

    /// <summary>On the layer of the cards, which a tall window has above the words.</summary>
    private Vector2 HoverPlace => IsTall ? new(0, GiftboxViews.CardY) : BesideWords;

    private ParticleEmitter Sparks { get; } = GiftboxLook.Sparks(1300);

    /// <summary>A panel with a title, a sentence and whatever else, to stand beside the card.</summary>
    protected static GroupAlpha BuildWords(string title, string sentence, params ScreenObject[] more) =>
        Notice.Panel("Words", 480, [Notice.Room("Above", 4), Notice.Row(Notice.Title(title)), Notice.Row(Notice.Text(sentence)), .. more])
            .Placed(At.Center, 160, 10, 480, 300)
            .InTallDialog(static place => place.AnchoredPosition = new(0, GiftboxViews.TallWordsY)).AddComponent(new GroupAlpha());

    /// <summary>The whole dialog. Only its own buttons close it.</summary>
    protected ScreenObject BuildAround(DialogSimple dialog, params SceneObject[] more)
    {
        (dialog.AutoEscapeClose, dialog.ClickOutsideToClose, TapArea.SceneObject.Active) = (false, false, false);
        var screen = DialogScreen.Around(dialog, new ScreenObject(GetType().Name)
        {
            Fill = new(0), Components = [this],
            Children =
            [
                Words.SceneObject, AtCard(Centred("Sparks", 0, GiftboxViews.CardY, 1, 1, Sparks)), Views.SceneObject, Prompt.SceneObject, .. more,
                TapArea.SceneObject,
            ],
        });
        screen.AddComponent(TallStage(screen.GetComponent<ScreenCanvas>()!));
        screen.AddComponent(new TallDialog(_ => HoverElsewhere()));
        return screen;
    }

    /// <summary>Lies where the card hovers.</summary>
    protected static Button BuildCardButton() =>
        AtCard(Centred("CardButton", BesideWords.X, BesideWords.Y, 250, 346, new Painted { Live = true }))
            .AddComponent(new Button { TakesFocus = false });

    private static ScreenObject AtCard(ScreenObject part) =>
        part.InTallDialog(static place => place.AnchoredPosition = new(0, GiftboxViews.TallCardY));
}
