using System.Reflection;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Quorvane.Engine;
using Quorvane.Kit;

namespace Quorvane.Tests;

/// <summary>Another game could start from the page about templates: the example uses nothing from this one.</summary>
public sealed partial class ExampleTests : TemplateFolder
{
    [Fact]
    public void The_page_about_templates_shows_a_panel_that_works()
    {
        var page = File.ReadAllText(Path.Combine(AppFiles.Folder("docs"), "templates.md"));
        var (panel, cell, code) = Blocks().Matches(page) is [var first, var second, var third, ..]
            ? (first.Groups[1].Value, second.Groups[1].Value, third.Groups[1].Value)
            : throw new InvalidOperationException("The example is gone.");
        Assembly.Load(Compile($"using System.Collections.Generic; using System.Linq; using Quorvane.Engine; {code}"));
        var widgets = Path.Combine(AppFiles.Folder("templates"), "Framework");
        With([
            .. Directory.GetFiles(widgets, "*.xml", SearchOption.AllDirectories).Select(file =>
                (Path.Combine("Framework", Path.GetRelativePath(widgets, file)), File.ReadAllText(file))),
            ("Chat/MenuPrefabs/NewsPanel.xml", panel), ("Chat/Cells/NewsCell.xml", cell)
        ]);
        var (hand, canvas) = (new Hand(Game), new SceneObject("Canvas"));
        canvas.Add<Canvas>();

        var shown = Templates.Current.Get("MenuPrefabs/NewsPanel").Make(canvas);
        dynamic news = shown.Components.Single(static part => part.GetType().Name == "NewsPanel");
        news.Fill((string[])["One", "Two", "Three", "Four"]);
        Assert.Equal(["One", "Two", "Three", "Four"], Rows());
        Click("Latest");
        Assert.Equal(["One", "Two", "Three"], Rows());
        Click("Close");
        Assert.False(shown.IsAlive());

        IEnumerable<string> Rows() =>
            ((ScrollArea)news.newsList).ContentObject.GetAll<Label>().Select(static label => label.Text);

        void Click(string text)
        {
            Game.Frame();
            hand.Click(Hand.Middle(canvas.GetAll<Label>().Single(label => label.Text == text).Object));
        }
    }

    private static byte[] Compile(string code)
    {
        var libraries = ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Select(static path => MetadataReference.CreateFromFile(path));
        using var made = new MemoryStream();
        var result = CSharpCompilation.Create("Quorvane.Example", [CSharpSyntaxTree.ParseText(code)], libraries,
            new(OutputKind.DynamicallyLinkedLibrary, nullableContextOptions: NullableContextOptions.Enable)).Emit(made);
        Assert.Empty(result.Diagnostics);
        return made.ToArray();
    }

    [GeneratedRegex(@"```\w+\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Blocks();
}
