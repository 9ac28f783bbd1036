namespace Externals;

/// <summary>Shifts the colours of the graphic beside it.</summary>
public sealed class HueSaturationShiftMaterial : ColorShiftMaterial;
