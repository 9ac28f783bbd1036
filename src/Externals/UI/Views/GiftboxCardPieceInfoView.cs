using System.Numerics;
using Engine;
using Zuvo.Localization;

namespace Externals;

/// <summary>The bubble beside a card that is collected in pieces: how many are missing, or what a piece too many was turned into.</summary>
public sealed class GiftboxCardPieceInfoView : Component
{
    private const float FadeSeconds = 0.25f, SmallScale = 0.9f;
    private static readonly Vector2 Aside = new(200, 0);

    private Vector2? orgPos;

    /// <summary>Shown only with the text about missing pieces.</summary>
    public IReadOnlyList<SceneObject> InfoText1Objs { get; init; } = [];

    /// <summary>Shown only with the text about a piece too many.</summary>
    public IReadOnlyList<SceneObject> InfoText2Objs { get; init; } = [];

    public Label InfoText { get; set; } = null!;

    /// <summary>On the bubble itself.</summary>
    public FadeInOutBase InfoFade { get; set; } = null!;

    /// <summary>The bubble may step aside where it would cover what lies beside the card.</summary>
    public bool AllowChangingInfoPosition { get; set; }

    /// <param name="missing">Pieces. With none missing there is nothing to say.</param>
    public void ShowText1(int missing)
    {
        Place(orgPos, scale: 1);
        if (missing <= 0 || !Translator.Instance.HasKey(LocKey.COLLECTABLE_CARD_UNVEIL_INFO_1)) return;
        Show(Translator.T(LocKey.COLLECTABLE_CARD_UNVEIL_INFO_1, missing), InfoText1Objs, InfoText2Objs);
    }

    /// <param name="fragments">What the piece was turned into.</param>
    /// <param name="scaleDownAndMoveRight">Steps aside, if it may.</param>
    public void ShowText2(int fragments, bool scaleDownAndMoveRight)
    {
        orgPos ??= InfoFade.Rect.AnchoredPosition;
        if (scaleDownAndMoveRight && AllowChangingInfoPosition) Place(orgPos + Aside, SmallScale);
        else Place(orgPos, scale: 1);
        if (!Translator.Instance.HasKey(LocKey.COLLECTABLE_CARD_UNVEIL_INFO_2))
        {
            LogUtil.LogWarning("No key! Won't show any info text");
            return;
        }
        Show(Translator.T(LocKey.COLLECTABLE_CARD_UNVEIL_INFO_2, fragments), InfoText2Objs, InfoText1Objs);
    }

    public void ShowInfoText(string text)
    {
        InfoFade.FadeIn(FadeSeconds, () => orgPos ??= InfoFade.Rect.AnchoredPosition);
        InfoText.Text = text;
    }

    public void Hide()
    {
        if (InfoFade.SceneObject.ActiveInHierarchy) InfoFade.FadeOut(FadeSeconds);
        else ForceHideInstantly();
    }

    public void ForceHideInstantly()
    {
        InfoFade.FadeOut(0, force: true);
        InfoFade.SceneObject.Active = false;
    }

    private void Place(Vector2? position, float scale)
    {
        InfoFade.Rect.LocalScale = new Vector3(scale);
        if (position is { } place) InfoFade.Rect.AnchoredPosition = place;
    }

    private void Show(string text, IReadOnlyList<SceneObject> shown, IReadOnlyList<SceneObject> hidden)
    {
        foreach (var thing in shown) thing.Active = true;
        foreach (var thing in hidden) thing.Active = false;
        ShowInfoText(text);
    }
}
