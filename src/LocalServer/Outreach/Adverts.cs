using System.Text;

namespace LocalServer;

/// <summary>Serves the game's own adverts from assets/server/adverts: the catalogue, clips and icons.</summary>
public sealed class Adverts(ServerOptions options, ServerUrls urls) : Feature
{
    /// <summary>Stands in the catalogue for this server's address.</summary>
    private const string OwnAddressMark = "{server}";

    public override void Serve(WebRoutes web) => web.Get("/adverts/{name}", call => Find(call["name"]) switch
    {
        null => WebAnswer.NotFound,
        var file when Path.GetExtension(file) == ".png" => WebAnswer.File(File.ReadAllBytes(file), "image/png"),
        var file => WebAnswer.File(
            Encoding.UTF8.GetBytes(File.ReadAllText(file).Replace(OwnAddressMark, urls.Web(""), StringComparison.Ordinal)),
            "application/json"),
    });

    /// <summary>The file of this name in the adverts' folder. The name comes from outside, so it is only compared, and never part of a path.</summary>
    private string? Find(string name) => Path.Combine(options.Assets, "server", "adverts") is var folder && Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder).FirstOrDefault(file => Path.GetFileName(file) == name)
        : null;
}
