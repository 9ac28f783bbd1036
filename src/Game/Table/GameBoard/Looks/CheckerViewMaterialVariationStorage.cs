namespace Game;

/// <summary>The highlighted variant of each checker material, made once for a table.</summary>
public sealed class CheckerViewMaterialVariationStorage
{
    private (CheckerSkin White, CheckerSkin Black)? highlighted;

    public (CheckerSkin White, CheckerSkin Black) CreateVariations(CheckerSkin white, CheckerSkin black) =>
        highlighted ??= (white with { IsFlashing = true }, black with { IsFlashing = true });
}
