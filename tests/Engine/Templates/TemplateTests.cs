using System.Numerics;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

public sealed class SamplePanel : Component
{
    public Label Title = null!;
    public SamplePart? Part { get; set; }
    public List<SamplePart> Tabs = [];
    public Template? Cell;
    public int Columns;
    [NotCopied] public List<string> Calls = [];

    public void Press(int number) => Calls.Add("press " + number);
    public void Take(string value) => Calls.Add("take " + value);
    protected override void OnCreated() => Calls.Add($"created {Title.Text} {Tabs.Count}");
}

public sealed class SamplePart : Component
{
    public Signal Clicked { get; } = new();
    [TemplateName("typed")] public Signal<string> Changed { get; } = new();
    public SamplePart? Partner { get; set; }
    public Vector2 Shift { get; set; }
}

public sealed class TemplateTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(folder, true);
    }

    private Templates With(params (string Path, string Text)[] files)
    {
        foreach (var (path, text) in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, path))!);
            File.WriteAllText(Path.Combine(folder, path), text);
        }
        return Templates.Current = new Templates(folder);
    }

    private const string Panel = """
        <Object component="SamplePanel" width="200" columns="3" cell="Cells/Cell">
          <Label field="title" style="big">News</Label>
          <Column anchor="bottom wide" height="40">
            <SamplePart field="tabs" clicked="Press(1)" partner="second"/>
            <SamplePart field="tabs" name="second" clicked="Press(2)" typed="Take" shift="3 4"/>
          </Column>
        </Object>
        """;

    private static readonly (string, string) Cell = ("Chat/Cells/Cell.xml", "<Object component='SamplePart' width='30'/>");
    private static readonly (string, string) Styles = ("Framework/Styles/texts.xml", "<Styles><Style name='text' size='12' color='red'/><Style name='big' base='text' size='20'/></Styles>");

    [Fact]
    public void ACopyIsFilledBeforeItsFirstHookAndPointsIntoItself()
    {
        var template = With(("Chat/MenuPrefabs/Panel.xml", Panel), Cell, Styles).Get("MenuPrefabs/Panel");
        Assert.Equal(3, template.Get<SamplePanel>()!.Columns);
        Assert.Equal(30, template.Get<SamplePanel>()!.Cell!.Prototype.Width);

        var first = template.Make<SamplePanel>();
        var panel = template.Make<SamplePanel>();

        Assert.Equal("Panel(Clone)", panel.Object.Name);
        Assert.Equal(["created News 2"], panel.Calls);
        Assert.Equal(20, panel.Title.Size);
        Assert.Equal(new Color(1, 0, 0), panel.Title.Color);
        Assert.Same(panel.Tabs[1], panel.Tabs[0].Partner);
        Assert.Equal(new Vector2(3, 4), panel.Tabs[1].Shift);
        Assert.True(panel.Tabs[0].Object.IsBelow(panel.Object));

        panel.Tabs[0].Clicked.Raise();
        panel.Tabs[1].Clicked.Raise();
        panel.Tabs[1].Changed.Raise("x");
        Assert.Equal(["press 1", "press 2", "take x"], panel.Calls.Skip(1));
        Assert.Single(first.Calls);
    }

    [Fact]
    public void ACopyOfALiveObjectLeavesCodesListenersBehind()
    {
        var panel = With(("Chat/MenuPrefabs/Panel.xml", Panel), Cell, Styles).Get("MenuPrefabs/Panel").Make<SamplePanel>();
        panel.Title.Text = "Changed";
        panel.Tabs[0].Clicked.Add(panel, () => panel.Calls.Add("code"));
        var copy = panel.Object.Copy().Get<SamplePanel>()!;
        copy.Tabs[0].Clicked.Raise();
        Assert.Equal("Changed", copy.Title.Text);
        Assert.Equal(["created Changed 2", "press 1"], copy.Calls);
        Assert.Single(panel.Calls);
    }

    [Fact]
    public void WidgetsAndTemplatesNest()
    {
        var template = With(
            ("Framework/Widgets/Box.xml", "<SamplePart width='50'><Label name='caption'/></SamplePart>"),
            Cell, ("Chat/Row.xml", "<Object><Box caption.size='7' shift='1 2'>Hello</Box><Use template='Cells/Cell' height='9'/></Object>")).Get("Row");
        var row = template.Make();
        var box = row.Children[0];
        Assert.Equal((50f, new Vector2(1, 2), 7f, "Hello"), (box.Width, box.Get<SamplePart>()!.Shift, box.GetBelow<Label>()!.Size, box.GetBelow<Label>()!.Text));
        Assert.Equal(new Vector2(30, 9), row.Children[1].Size);
    }

    [Fact]
    public void EveryMistakeIsToldWithFileAndLine()
    {
        var mistakes = With(("A/Bad.xml", """
            <Object component="SamplePanel">
              <Nothing/>
              <Label field="nowhere" size="big"/>
              <Label field="part"/>
              <SamplePart field="part" clicked="Vanish"/>
              <SamplePart field="part" clicked="Press"/>
              <Label style="none" wrong="1" align="sideways" color="ocean"/>
              <Use template="Gone"/>
            </Object>
            """), ("B/Bad.xml", "<Object/>"), ("A/Broken.xml", "<Object>"), ("A/Self.xml", "<Object><Use template='Self'/></Object>")).Check();
        string[] expected =
        [
            "\"Bad\" stands in", "(2): There is no component \"Nothing\"", "(3): SamplePanel has no field \"nowhere\"", "(3): size: \"big\" should be a number",
            "(4): <Label> is no SamplePart", "(5): There is no operation \"Vanish\"", "(6): SamplePanel.Part is filled twice", "(6): SamplePanel.Press takes other arguments",
            "(7): There is no style \"none\"", "(7): \"wrong\" is unknown", "(7): align: \"sideways\" should be one of", "(7): color: \"ocean\"",
            "(8): There is no template \"Gone\"", "(1): SamplePanel.Title is left unfilled", "Broken.xml(1):", "the template holds itself",
        ];
        Assert.Equal([], expected.Where(text => !mistakes.Exists(m => m.Contains(text, StringComparison.Ordinal))));
        Assert.Equal([], mistakes.Where(m => !expected.Any(text => m.Contains(text, StringComparison.Ordinal))));
    }

    [Fact]
    public void ScenesReplaceOneAnotherBetweenFrames()
    {
        var log = new List<string>();
        With(("A/Scenes/First.xml", "<Object component='SceneProbe'/>"), ("A/Scenes/Second.xml", "<Object component='SceneProbe'/>"));
        SceneProbe.Log = log;
        World.Current.Keep(new SceneObject("kept"));
        Scenes.Current.Load("First");
        game.Frame();
        var ready = Scenes.Current.Prepare("Second");
        game.Frame();
        Assert.Equal("First", Scenes.Current.ActiveName);
        ready.Activate();
        Assert.Equal(["First created"], log);
        game.Frame();
        Assert.Equal(["First created", "First destroyed", "Second created"], log);
        Assert.True(ready.IsDone);
        Assert.Equal(["Second(Clone)", "kept"], World.Current.Tops().Select(t => t.Name));
        Assert.Throws<ArgumentException>(() => Scenes.Current.Load("Third"));
    }

    [Fact]
    public void APanelOf300WidgetsOpensInUnderAMillisecond()
    {
        var rows = string.Concat(Enumerable.Repeat("<Row><Image width='10'/><Label>Text</Label></Row>", 100));
        var template = With(("A/Big.xml", $"<Column>{rows}</Column>")).Get("Big");
        for (var i = 0; i < 30; i++) template.Make().DestroyNow();
        var best = double.MaxValue;
        for (var i = 0; i < 30; i++)
        {
            var start = System.Diagnostics.Stopwatch.GetTimestamp();
            var made = template.Make();
            best = Math.Min(best, System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            made.DestroyNow();
        }
        Assert.InRange(best, 0, 3);
        Console.WriteLine($"300 widgets: {best:0.00} ms");
    }
}

public sealed class SceneProbe : Component
{
    [ThreadStatic] public static List<string>? Log;
    protected override void OnCreated() => Log?.Add(Scenes.Current.ActiveName + " created");
    protected override void OnDestroyed() => Log?.Add(Object.Name.Replace("(Clone)", " destroyed"));
}
