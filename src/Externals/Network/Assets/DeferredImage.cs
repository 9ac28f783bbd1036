using Engine;

namespace Externals;

/// <summary>
/// Gives the image beside it a picture only while that is needed. A picture that somebody else put there is left alone.
/// </summary>
public sealed class DeferredImage : ZuvoBehaviour, ICullable
{
    private Picture? loadedSprite;

    /// <summary>What the scroll view around it says; null until it does.</summary>
    private bool? isInView;

    /// <summary>"Draw" and "cull" mean a scroll view; elsewhere an enabled image counts as drawn.</summary>
    public enum LoadBehaviourEnum
    {
        LOAD_ON_ENABLE_KEEP_LOADED = 0,
        LOAD_ON_ENABLE_UNLOAD_ON_DISABLE = 1,
        LOAD_ON_DRAW_UNLOAD_ON_CULL = 2,
        LOAD_ON_DRAW_UNLOAD_ON_DISABLE = 3,
    }

    public LoadBehaviourEnum LoadBehaviour { get; set; } = LoadBehaviourEnum.LOAD_ON_DRAW_UNLOAD_ON_DISABLE;

    public DeferredAssetAlwaysProxy<Picture>? DeferredAsset
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (Image is { } image) image.Picture = loadedSprite = null;
            if (IsActive) LoadIfNeeded();
        }
    }

    private Image? Image => GetComponent<Image>();

    private bool LoadsOnDraw =>
        LoadBehaviour is LoadBehaviourEnum.LOAD_ON_DRAW_UNLOAD_ON_CULL or LoadBehaviourEnum.LOAD_ON_DRAW_UNLOAD_ON_DISABLE;

    public void SetSpriteDeferredAsset(DeferredAssetAlwaysProxy<Picture>? asset) => DeferredAsset = asset;

    void ICullable.OnCulled(bool isVisible)
    {
        isInView = isVisible;
        if (!IsActive || !LoadsOnDraw) return;
        if (isVisible) TryLoadSprite();
        else if (LoadBehaviour == LoadBehaviourEnum.LOAD_ON_DRAW_UNLOAD_ON_CULL) TryUnloadSprite();
    }

    protected override void OnEnabled() => LoadIfNeeded();

    protected override void OnDisabled()
    {
        if (LoadBehaviour != LoadBehaviourEnum.LOAD_ON_ENABLE_KEEP_LOADED) TryUnloadSprite();
    }

    private void LoadIfNeeded()
    {
        if (!LoadsOnDraw || isInView == true || SceneObject.GetComponentInParent<ScrollView>() == null) TryLoadSprite();
        else if (isInView == null)
        {
            // The scroll view tells before this frame is painted, unless it has not noticed the newcomer.
            RunAtFrameEnd(() =>
            {
                if (isInView == null) TryLoadSprite();
            });
        }
    }

    private void TryLoadSprite()
    {
        if (Image is { Picture: null } image) image.Picture = loadedSprite = DeferredAsset?.Load();
    }

    private void TryUnloadSprite()
    {
        if (Image is { } image && image.Picture == loadedSprite) image.Picture = loadedSprite = null;
    }
}

public static class DeferredImageExtensions
{
    /// <summary>Shows a deferred picture: when it is needed if the image has a <see cref="DeferredImage"/> beside it, else at once.</summary>
    public static void SetSpriteDeferredAsset(
        this Image image, DeferredAssetAlwaysProxy<Picture>? asset, DeferredImage.LoadBehaviourEnum? loadBehaviourOverride = null)
    {
        if (image.GetComponent<DeferredImage>() is not { } deferred)
        {
            image.Picture = asset?.Load();
            return;
        }
        deferred.LoadBehaviour = loadBehaviourOverride ?? deferred.LoadBehaviour;
        deferred.SetSpriteDeferredAsset(asset);
    }
}
