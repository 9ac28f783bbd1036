/*
 * Packs each season's picture into a zip archive and serves the archives by name, beside a
 * catalogue that lists their hashes and one more file with the catalogue's own hash. Publish
 * builds them all when the first request comes, and the result is kept; names that it lacks get
 * NotFound.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text.Json;
using DataMainServer.CollectablesService;

namespace LocalServer;

/// <summary>Publishes the seasons' city pictures as asset bundles, one each, with their catalogue.</summary>
public sealed class SeasonPictures(DataFiles files, ServerOptions options) : Feature
{
    private const string Root = "/bundles/Desktop/";

    /// <summary>One more, for developers to try the loading with.</summary>
    private const string TestBundle = "test";

    /// <summary>The same picture must give the same archive, or every start would be a new edition.</summary>
    private static readonly DateTimeOffset Stamp = new(2024, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private Dictionary<string, byte[]> Published => field ??= Publish();

    public override void Serve(WebRoutes web) =>
        web.Get(Root + "{file}", call =>
            Published.TryGetValue(call["file"], out var content) ? WebAnswer.File(content) : WebAnswer.NotFound);

    private static string HashOf(byte[] content) => Convert.ToHexStringLower(SHA256.HashData(content).AsSpan(0, 16));

    private static string PictureIn(string bundle) =>
        bundle == TestBundle ? "assets/assetbundleassets/boards/board_010.png" : $"seasons/{bundle}.webp";

    private Dictionary<string, byte[]> Publish()
    {
        var published = Enumerable.Range(1, ItemCatalogue.SeasonLooks).Select(look => $"city{look}")
            .Concat(options.IsStaging ? [TestBundle] : []).ToDictionary(name => name, Pack);
        byte[] catalogue = JsonSerializer.SerializeToUtf8Bytes(new
        {
            BundlesByAssetBundleName = published.ToDictionary(
                bundle => bundle.Key, bundle => new { Hash = HashOf(bundle.Value), AssetPaths = new[] { PictureIn(bundle.Key) } }),
        });
        // Added after the catalogue is serialised, so it doesn't list itself. Its hash must come
        // from these very bytes.
        published["catalog.json"] = catalogue;
        published["catalog.json.hash"] = System.Text.Encoding.ASCII.GetBytes(HashOf(catalogue));
        return published;
    }

    private byte[] Pack(string bundle)
    {
        using var packed = new MemoryStream();
        // This block must end before ToArray, because the archive writes its directory when it is
        // disposed.
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            // The entry's name must match the AssetPaths of the catalogue, so both come from
            // PictureIn, even for the test bundle, whose bytes are read from another file.
            var entry = archive.CreateEntry(PictureIn(bundle), CompressionLevel.NoCompression);
            entry.LastWriteTime = Stamp;
            using var content = entry.Open();
            content.Write(files.Bytes(bundle == TestBundle ? "adverts/gammon.png" : PictureIn(bundle)));
        }
        return packed.ToArray();
    }
}
