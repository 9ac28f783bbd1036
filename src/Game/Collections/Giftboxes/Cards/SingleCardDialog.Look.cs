using System.Numerics;
using Engine;
using Externals;
using static Game.GiftboxLook;

namespace Game;

public abstract partial class SingleCardDialog
{
    private const float WordsLeaveBy = 350;

    private static readonly Vector2 HoverPlace = new(-250, 10);

    private ParticleEmitter Sparks { get; } = GiftboxLook.Sparks(1300);

    /// <summary>A panel with a title, a sentence and whatever else, to stand beside the card.</summary>
    protected static GroupAlpha BuildWords(string title, string sentence, params ScreenObject[] more) =>
        Notice.Panel("Words", 480, [Notice.Room("Above", 4), Notice.Row(Notice.Title(title)), Notice.Row(Notice.Text(sentence)), .. more])
            .Placed(At.Center, 160, 10, 480, 300).AddComponent(new GroupAlpha());

    /// <summary>The whole dialog. Only its own buttons close it.</summary>
    protected ScreenObject BuildAround(DialogSimple dialog, params SceneObject[] more)
    {
        (dialog.AutoEscapeClose, dialog.ClickOutsideToClose, TapArea.SceneObject.Active) = (false, false, false);
        return DialogScreen.Around(dialog, new ScreenObject(GetType().Name)
        {
            Fill = new(0), Components = [this],
            Children =
            [
                Words.SceneObject, Centred("Sparks", 0, GiftboxViews.CardY, 1, 1, Sparks), Views.SceneObject, Prompt.SceneObject, .. more,
                TapArea.SceneObject,
            ],
        });
    }

    /// <summary>Lies where the card hovers.</summary>
    protected static Button BuildCardButton() =>
        Centred("CardButton", HoverPlace.X, HoverPlace.Y, 250, 346, new Painted { Live = true })
            .AddComponent(new Button { TakesFocus = false });
}
