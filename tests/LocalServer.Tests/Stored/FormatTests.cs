using System.Collections;
using System.Reflection;
using DataMainServer.CollectablesService;

namespace LocalServer.Tests;

public class FormatTests
{
    [Fact]
    public void What_the_server_stores_keeps_its_names_and_numbers()
    {
        var files = new DataFiles(new ServerOptions());
        var ids = from type in typeof(Feature).Assembly.GetTypes()
                  let file = type.GetCustomAttribute<DataFileAttribute>()
                  where file is not null
                  from id in IdsIn(files.Read(type, file.Path))
                  select $"{file.Path} {id}: id";
        var items = ItemCatalogue.CollectionIds.SelectMany(ItemCatalogue.Of).Select(item => $"{item.CollectionId} {item.Id}: of set {item.SetId}");
        StoredFormat.Check("server.txt", Documents.Format, [typeof(Feature).Assembly], ids.Concat(items));
    }

    private static IEnumerable<object> IdsIn(object? data) => data switch
    {
        null or string => [],
        IDictionary map => map.Values.Cast<object?>().SelectMany(IdsIn),
        IEnumerable list => list.Cast<object?>().SelectMany(IdsIn),
        _ when data.GetType() is { IsClass: true } type && type.Assembly == typeof(Feature).Assembly =>
            type.GetProperties().Where(property => property.CanWrite).SelectMany(property =>
                property.Name == "Id" ? [property.GetValue(data)!] : IdsIn(property.GetValue(data))),
        _ => [],
    };
}
