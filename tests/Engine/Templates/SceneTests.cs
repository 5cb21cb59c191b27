using Quorvane.Engine;

namespace Quorvane.Tests;

public sealed class SceneProbe : Component
{
    private static readonly SessionValue<SceneLog> Shared = new(() => new SceneLog());

    public static SceneLog Log => Shared.Value;

    public string Mark { get; set; } = "";

    public SceneProbe()
    {
        if (Log.FailsToBeMade) throw new InvalidOperationException("no scene today");
    }

    protected override void OnCreated()
    {
        Log.Lines.Add(
            $"{Mark} created in {Scenes.Current.ActiveName}, {World.Current.FindAll<SceneProbe>().Count} there");
        Log.AtCreation?.Invoke();
    }

    protected override void OnStart() => Log.Lines.Add(Mark + " started");

    protected override void OnDestroyed()
    {
        Log.Lines.Add($"{Mark} destroyed in {Scenes.Current.ActiveName}");
        _ = new SceneObject("made too late");
    }
}

public sealed class SceneLog
{
    public readonly List<string> Lines = [];
    public bool FailsToBeMade;
    public Action? AtCreation;
}

public sealed class SceneTests : TemplateFolder
{
    private static List<string> Log => SceneProbe.Log.Lines;
    private static IEnumerable<SceneObject> Tops =>
        [.. World.Current.SceneRoot.Children, .. World.Current.PersistentRoot.Children];

    public SceneTests() => With(
        ("A/Scenes/First.xml", "<SceneProbe mark='f'/>"),
        ("B/Scenes/Second.xml", "<Object><SceneProbe mark='a'/><SceneProbe mark='b'/></Object>"));

    [Fact]
    public void The_old_scene_is_gone_before_the_next_is_made()
    {
        World.Current.Keep(new SceneObject("kept"));
        Assert.Equal("", Scenes.Current.ActiveName);
        Scenes.Current.Load("First");
        Game.Frames(2);
        Log.Clear();

        var next = Scenes.Current.Load("Second");
        Assert.Empty(Log);
        Game.Frames(2);

        Assert.Equal([
            "f destroyed in First", "a created in Second, 1 there", "b created in Second, 2 there", "a started",
            "b started"
        ], Log);
        Assert.Equal(("Second", true), (Scenes.Current.ActiveName, next.HasOpened));
        Assert.Equal(["Second(Clone)", "kept"], Tops.Select(static top => top.Name));
    }

    [Fact]
    public void A_prepared_scene_is_held_until_it_is_activated()
    {
        Scenes.Current.Load("First");
        Game.Frame();
        var next = Scenes.Current.Prepare("Second");
        Game.Frames(3);
        Assert.Equal(("First", 0.9f, false), (Scenes.Current.ActiveName, next.Progress, next.IsDone));
        Assert.Single(World.Current.FindAll<SceneProbe>(includeInactive: true));

        next.Activate();
        Game.Frame();
        Assert.Equal(("Second", 1f, true), (Scenes.Current.ActiveName, next.Progress, next.IsDone));
    }

    [Fact]
    public void Opening_another_scene_drops_a_prepared_one()
    {
        var held = Scenes.Current.Prepare("Second");
        Scenes.Current.Load("First");
        var again = Scenes.Current.Load("First");
        Game.Frame();
        Assert.Equal((true, false, 0.9f), (held.IsDone, held.HasOpened, held.Progress));
        Assert.True(again.HasOpened);

        held.Activate();
        var dropped = Scenes.Current.Load("Second");
        dropped.Drop();
        Game.Frames(2);
        Assert.Equal("First", Scenes.Current.ActiveName);
        Assert.Single(Log, line => line.Contains("created"));
    }

    [Fact]
    public void A_scene_may_ask_for_the_next_while_it_is_made()
    {
        SceneProbe.Log.AtCreation = () =>
        {
            SceneProbe.Log.AtCreation = null;
            Scenes.Current.Load("Second");
        };
        Scenes.Current.Load("First");
        Game.Frame();
        Assert.Equal("First", Scenes.Current.ActiveName);
        Game.Frame();
        Assert.Equal("Second", Scenes.Current.ActiveName);
    }

    [Fact]
    public void A_scene_that_cannot_be_made_leaves_an_empty_one_to_go_on_from()
    {
        Scenes.Current.Load("First");
        Game.Frame();
        var opened = new List<string>();
        Scenes.Current.Opened.Add(this, opened.Add);
        Assert.Contains("Did you mean \"Second\"?",
            Assert.Throws<ArgumentException>(() => Scenes.Current.Load("Secnd")).Message);

        var broken = Scenes.Current.Prepare("Second");
        SceneProbe.Log.FailsToBeMade = true;
        broken.Activate();
        Game.Frame();
        Game.ExpectError("The scene Second can't be made: no scene today");
        Assert.Equal((true, false), (broken.IsDone, broken.HasOpened));
        Assert.Empty(Tops);

        SceneProbe.Log.FailsToBeMade = false;
        Scenes.Current.Load("First");
        Game.Frame();
        Assert.Equal(["First"], opened);
        Assert.Single(Tops);
    }
}
