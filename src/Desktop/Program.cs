using Engine;
using SkiaSharp;

try
{
    using var world = new World();
    using var window = new GameWindow(world, "Backgammon", new PreferenceStore(DataFolder.PathOf("window.json")));
    AudioOutput.Current.Open();
    var title = new ScreenObject("Title")
    {
        Components = [new Label { Text = "Backgammon", Alignment = At.Center, Style = new TextStyle { Size = 46, Color = SKColors.White } }],
    };
    var screen = new ScreenObject("Screen") { Components = [new ScreenCanvas()], Children = [title] };
    title.Rect.Stretch();
    screen.Transform.SetParent(world.Root.Transform, keepWorldPlace: false);
    window.Run();
    return 0;
}
catch (NoDisplayException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
