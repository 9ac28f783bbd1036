/*
 * Runs the celebration of one unlocked item from fade-in to closing. Play remembers the item,
 * shows it and sets two timers, one for the fireworks and one for the ending. The ending either
 * closes the dialog, putting the item on first if asked, or brings up the buttons and leaves the
 * choice to the player. Then a button click ends in Hide, which closes the dialog after a short
 * animation.
 */
using System.Numerics;
using Engine;
using Externals;

namespace Game;

/// <summary>Celebrates one new item. Then it puts the item on, or just goes, or asks.</summary>
public sealed partial class CollectionItemUnlockedDialog : ZuvoBehaviour
{
    public const string Path = "UI/CollectionItemUnlockedDialog";

    private const float FadeSeconds = 0.25f;

    [Inject] private readonly IDialog dialog = null!;
    [Inject] private readonly Container container = null!;
    [Inject] private readonly CollectableProvider collectables = null!;
    /// <summary>
    /// Set by Play and read by Equip, so Equip means nothing before Play.
    /// </summary>
    private string collectionId = "";
    private int collectionItemId;

    public required GroupAlpha AnimationRoot { get; init; }

    public required SceneObject Fireworks { get; init; }

    public required ItemShowcase Showcase { get; init; }

    /// <summary>Rises to make room for the buttons.</summary>
    public required RectTransform AnimationSection { get; init; }

    public required ImageFadeOutFadeIn EquipSection { get; init; }

    public required Button EquipButton { get; init; }

    public required Button CancelButton { get; init; }

    /// <summary>
    /// Both delays count from the call. With 1 and 3 seconds the fireworks start at 1, the fade-out
    /// at 3, and the dialog closes at 3.25. If autoSelectItem is set the dialog closes by itself,
    /// whatever autoHideAfterAnimation says. With both false it stays open until a button is
    /// pressed.
    /// </summary>
    public void Play(
        string collectionId, int collectionItemId, bool autoSelectItem, bool autoHideAfterAnimation, float fireworksShowDelay,
        float hideOrMoveAfterSeconds)
    {
        (this.collectionId, this.collectionItemId) = (collectionId, collectionItemId);
        // Without a manager for the collection there is nothing to celebrate. The dialog closes
        // while still transparent, and no timer is set.
        if (!container.TryResolve<ICollectableManager>(out _, collectionId))
        {
            LogUtil.LogError($"Unexpected.. {collectionId}");
            dialog.CloseDialog();
            return;
        }
        Showcase.Show(collectables.Get(collectionItemId, collectionId));
        AnimationRoot.FadeTo(1, FadeSeconds);
        RunAfter(fireworksShowDelay, () =>
        {
            Fireworks.Active = true;
            GameSounds.Named("Fireworks").Play();
            GameSounds.Named("ItemUnlocked").Play();
        });
        RunAfter(hideOrMoveAfterSeconds, () =>
        {
            if (autoSelectItem) Equip();
            if (autoSelectItem || autoHideAfterAnimation)
            {
                // Closes only when the fade is done, or it would be cut off.
                AnimationRoot.FadeTo(0, FadeSeconds).OnComplete(dialog.CloseDialog);
                return;
            }
            AnimationSection.AnchorYTo(AnimationSection.AnchoredPosition.Y + RisesBy, FadeSeconds);
            EquipSection.Show(0, FadeSeconds);
        });
    }

    public void Equip()
    {
        // A collection may have an ICollectableManager, which is all that Play demands, and no
        // ISelectableManager. Then nothing is put on, and the dialog still closes as usual.
        if (container.TryResolve<ISelectableManager>(out var manager, collectionId)) manager.ChangeActiveSelectable(collectionItemId);
    }

    protected override void OnCreated()
    {
        EquipButton.Clicked += () =>
        {
            Equip();
            Hide(pressed: EquipButton, other: CancelButton);
        };
        CancelButton.Clicked += () => Hide(pressed: CancelButton, other: EquipButton);
    }

    private void Hide(Button pressed, Button other)
    {
        // Both buttons are disabled first, so that a second click can't equip again or start
        // another sequence. The pressed button shrinks from 0 to 0.1 seconds, the other from 0.07
        // to 0.17, and the whole fades from 0.2 to 0.4. Then the dialog closes.
        pressed.Interactable = other.Interactable = false;
        Tweens.Sequence().For(this)
            .Append(pressed.Rect.ScaleTo(Vector3.Zero, 0.1f).Ease(Ease.InBack))
            .Insert(0.07f, other.Rect.ScaleTo(Vector3.Zero, 0.1f).Ease(Ease.InBack))
            .Insert(0.2f, AnimationRoot.FadeTo(0, 0.2f))
            .OnComplete(dialog.CloseDialog);
    }
}
