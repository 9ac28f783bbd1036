/*
 * Starts whole stages and checks that what was registered separately works together: ticking
 * services, paths to templates, and dialogs with the services they ask for. Each test makes its
 * own stage and disposes of it. They go through containers, constants and the list of dialogs, so
 * an addition there is covered without being named here.
 */
using System.Reflection;
using Engine;
using Externals;
using Game;
using LocalServer.Tests;

namespace Tests.Stage;

/// <summary>The wings bind their services and register their dialogs each by itself; here they must fit together.</summary>
public sealed class CompositionTests
{
    private const BindingFlags Constants = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    [Fact]
    public void No_service_is_called_twice_a_frame_in_the_menu_or_at_the_table()
    {
        using var stage = new OnlineStage();
        AssertOneOfEach();
        stage.Get<GameLauncher>().LaunchPlayerVsAI();
        stage.RunUntil(() => stage.Scene == "Game", "table");
        AssertOneOfEach();

        // The current scene is looked up at each call, so the second one asks the table's
        // container. Services are counted by their simple type name.
        void AssertOneOfEach() => Assert.DoesNotContain(
            stage.World.Scenes!.Current!.Container.ResolveAll<ITickable>().CountBy(static service => service.GetType().Name),
            static kind => kind.Value > 1);
    }

    [Fact]
    public void Every_path_that_a_class_names_leads_to_a_template()
    {
        using var stage = new OnlineStage();
        var paths = new[] { typeof(GameProgram), typeof(DialogManager) }.SelectMany(static type => type.Assembly.GetTypes())
            .SelectMany(static type => type.GetFields(Constants)).Where(static field => field.IsLiteral)
            .Select(static field => field.GetRawConstantValue()).OfType<string>()
            .Where(static text => text.StartsWith("UI/", StringComparison.Ordinal)).ToList();
        // One known path must be there, or an empty list would pass the next line. A path may also
        // be only the beginning of others, with templates registered below it.
        Assert.Contains(SettingsDialog.Path, paths);
        Assert.DoesNotContain(paths, static path => !Resources.TryLoad<Template>(path, out _) && !Resources.RegisteredBelow(path).Any());
    }

    [Fact]
    public void Every_dialog_finds_its_services_in_the_menu_or_at_an_online_table()
    {
        using var stage = new OnlineStage(level: 20, coins: 50_000);
        stage.RestartWith("""{ "PhoneServices": true }""");
        var left = DialogResNames.All;
        left.RemoveAll(FindsItsServices);
        OnlineGame.Begin(stage, TestGames.AboutToWin()).RunUntilRunning();
        // Only what failed in the menu is tried again at the table, so one of the two places is
        // enough for a dialog.
        left.RemoveAll(FindsItsServices);
        Assert.Empty(left);

        bool FindsItsServices(string path)
        {
            var dialog = stage.Get<DialogManager>().PreCreateDialog(path);
            // A container below the scene's own, in which the dialog itself is bound too, for
            // those of its parts that ask for it. Whatever exception the injection throws counts
            // as a service not found.
            using var services = new Container(stage.World.Scenes!.Current!.Container, dialog.SceneObject);
            services.BindInstance(dialog);
            if (dialog is DialogSimple simple) services.BindInstance(simple);
            if (dialog is DialogSimpleFade fading) services.BindInstance(fading);
            bool isFilled = Record.Exception(() => services.InjectTree(dialog.SceneObject)) is null;
            dialog.SceneObject.Destroy();
            return isFilled;
        }
    }
}
