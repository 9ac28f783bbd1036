using Engine;
using Game;

try
{
    using var world = new World();
    using var window = new GameWindow(world, "Backgammon", new PreferenceStore(DataFolder.PathOf("window.json")));
    AudioOutput.Current.Open();
    GameProgram.Start(world, ServerAddress.None);
    window.Run();
    return 0;
}
catch (NoDisplayException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
