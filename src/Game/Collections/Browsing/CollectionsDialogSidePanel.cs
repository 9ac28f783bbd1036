/*
 * Shows one chosen item large, with a note on what it does, beside the collections. The views call
 * ShowPanelWithItem and HidePanel; CollectionView also reads CurrentItem back to learn which item,
 * and so which set, is selected. For an avatar frame the player's own picture appears in the place
 * of the item's picture, so that he sees the frame on himself.
 */
using Engine;
using Externals;
using Zuvo.Localization;

namespace Game;

/// <summary>Beside the collections: the item that the player has chosen, large; a frame round his own picture.</summary>
public sealed class CollectionsDialogSidePanel : Component
{
    private const float NicheWidth = 228, FaceSize = 126;

    [Inject] private readonly UserRepStorage userRepStorage = null!;
    [Inject] private readonly ChargesCostProvider costs = null!;
    private readonly ItemShowcase showcase = new();
    private readonly FadeInOut fade = new();
    private readonly Label note = BrowsingLook.Words("", Theme.Body, At.Center);
    private readonly PlayerPicture face = new();
    private readonly UserView preview;

    /// <summary>
    /// Made in the constructor because it needs `face`, and a field's initializer can't refer to
    /// another instance field.
    /// </summary>
    private CollectionsDialogSidePanel() => preview = new UserView { AvatarImage = face, OpensProfile = false };

    /// <summary>
    /// The item shown last. HidePanel doesn't clear it, so a view must compare its collection
    /// before using it.
    /// </summary>
    public Collectable? CurrentItem { get; set; }

    /// <summary>A tap on the item asks for its set.</summary>
    public Button ItemButton { get; } = new();

    /// <summary>Hidden at first.</summary>
    public static ScreenObject Build()
    {
        var panel = new CollectionsDialogSidePanel();
        // The height is the niche's width times 1.06 plus 76: 228 gives 241.68 + 76 = 317.68.
        var shown = panel.showcase.Build(NicheWidth).Placed(At.Center, 0, 56, BrowsingLook.SidePanelWidth - 24, (NicheWidth * 1.06f) + 76);
        // The button sits on the whole showcase, so a tap beside the picture but within it counts
        // too.
        shown.AddComponent(panel.ItemButton);
        var place = new ScreenObject("Face") { Place = (At.Center, 0, 0, FaceSize, FaceSize), Components = [panel.face, panel.preview] };
        // The old world place is not kept, so (0, 0) now means the centre of the picture's place.
        place.Transform.SetParent(panel.showcase.Item.PicturePlace, keepWorldPlace: false);
        // First among its siblings, the face is painted before the item's picture and the frame
        // lies over it.
        place.Transform.SetAsFirstSibling();
        return new ScreenObject("SidePanel")
        {
            Rect =
            {
                AnchorMin = At.BottomRight, AnchorMax = At.TopRight,
                OffsetMin = new(-BrowsingLook.Margin - BrowsingLook.SidePanelWidth, BrowsingLook.Margin),
                OffsetMax = new(-BrowsingLook.Margin, -BrowsingLook.Top),
            },
            Components = [new GroupAlpha(), panel.fade, new Panel(), panel],
            Children =
            [
                shown,
                new ScreenObject("Note")
                {
                    Place = (At.Center, 0, -174, NicheWidth + 8, 96), Components = [new Well { Tone = Theme.Sea }],
                    Children = [new ScreenObject("Words") { Fill = new(12, 6), Components = [panel.note] }],
                },
            ],
        };
    }

    public void ShowPanelWithItem(Collectable item)
    {
        fade.FadeIn();
        // The item is stored and shown in one step, so CurrentItem and the picture agree.
        showcase.Show(CurrentItem = item);
        note.Text = NoteOn(item);
        // The face is switched off again for other items; otherwise it would stay from a frame
        // that was shown before.
        face.SceneObject.Active = item is SelectableAvatarFrame;
        if (item is SelectableAvatarFrame) preview.Set(userRepStorage.UserRepData, false, false);
    }

    public void HidePanel() => fade.FadeOut();

    /// <summary>
    /// The arms are tried from the top, so the dice unlocked by default must stand before the arm
    /// for all dice. Whatever is neither dice, board nor frame gets the emotes' note.
    /// </summary>
    private string NoteOn(Collectable item) => item switch
    {
        Dice { IsUnlockedByDefault: true } => LocText.COLLECTION_NOTE_USUAL_DICE,
        Dice => Translator.T(LocKey.COLLECTION_NOTE_DICE, costs.DiceRollCost),
        SelectableBoard => LocText.ANY_BOARD_CHANGES_ARE_VISUAL,
        SelectableAvatarFrame => LocText.COLLECTION_NOTE_FRAME,
        _ => LocText.COLLECTION_NOTE_EMOTE,
    };
}
