namespace Externals;

/// <summary>Names an asset that doesn't come with the program, as <see cref="IAssetBundleCatalog"/> knows it.</summary>
public sealed record BundleAssetReference(string AssetPath);
